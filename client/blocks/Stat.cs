namespace Ostrevalde.Client;

/// <summary>One figure of a thing, and what it becomes.</summary>
public sealed class Stat : View
{
    Picture icon, arrow;
    LocalizedLabel what, now, then;

    protected override Component Build(Layout ui) => ui.Card(
    [
        icon = ui.Icon(),
        what = ui.Body().Grow(),
        now = ui.Strong(align: Align.Right),
        arrow = ui.Icon(Signs.Arrow, 16, Tone.Good),
        then = ui.Value(Tone.Good),
    ], gap: 12);

    public void Show(Sprite? sprite, string textId, string current, string? next = null)
    {
        icon.Sprite = sprite;
        icon.IsActive = sprite is not null;
        what.Refresh(textId);
        now.RefreshExplicit(current);
        now.Tone = next is null ? Tone.Plain : Tone.Quiet;
        then.RefreshExplicit(next ?? "");
        arrow.IsActive = next is not null;
        then.IsActive = next is not null;
    }
}

public sealed partial class Layout
{
    public Stat Stat() => Make(new Stat());
}
