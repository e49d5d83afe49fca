namespace Ostrevalde.Client;

public sealed partial class Layout
{
    /// <summary>Opens a page on the web, if there is one. Where nothing can, the player reads its address.</summary>
    public ActionButton LinkButton(string textId, string? link, string name)
    {
        var button = Button(Normal, textId, () =>
        {
            if (!World.Current.Host.OpenPage(link!)) Notices.Tell(new(text: link!, duration: 5));
        }, name: name);
        button.IsActive = link is not null;
        return button;
    }
}
