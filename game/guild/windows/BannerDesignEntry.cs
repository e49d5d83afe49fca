namespace Ostrevalde.Game.Guild;

/// <summary>A shape, a crest or a colour to choose for a banner.</summary>
public sealed class BannerDesignEntry : View
{
    /// <summary>What a colour is shown on.</summary>
    const string Patch = "square";

    Action? choose;
    Picture picture;
    Component mark;

    protected override Component Build(Layout ui) =>
        ui.Pressable([picture = ui.Icon(size: 56), mark = ui.Corner(ui.Icon("check", 20, Tone.Good))],
            () => choose?.Invoke());

    /// <param name="sprite">None for a colour.</param>
    public void Show(Sprite? sprite, SKColor color, bool isCurrent, Action chosen)
    {
        choose = chosen;
        picture.Sprite = sprite ?? ResourceHandler.Instance.GetSprite(Patch);
        picture.Ink = _ => color;
        mark.IsActive = isCurrent;
    }
}
