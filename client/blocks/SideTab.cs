using System.Runtime.CompilerServices;

namespace Ostrevalde.Client;

/// <summary>One of several pages in a column at the left: a picture, a name,
/// and a second line such as the time left.</summary>
public sealed class SideTab(Panel panel, Button button, LocalizedLabel line, Badge badge) : Component
{
    public Badge Badge => badge;

    public void Show(string text, bool isOpen)
    {
        line.RefreshExplicit(text);
        line.IsActive = text != "";
        panel.Piece = isOpen ? Kit.Paper : Kit.NightRow;
        Object.Ground = isOpen ? Ground.Paper : Ground.Night;
        button.IsInteractable = !isOpen;
    }
}

public sealed partial class Layout
{
    public SideTab SideTab(string icon, string textId, Action pressed,
        [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var line = Small();
        var face = Face(NameOf(name), Kit.NightRow, Ground.Night, new Row(12, 12),
            [Icon(icon, 40, Tone.Plain), Column([Strong(textId), line], 0).Grow()]).AtLeast(200, 72);
        return face.Object.Add(new SideTab(face.Object.Get<Panel>()!, Pressing(face, pressed), line, Badge(face)));
    }
}
