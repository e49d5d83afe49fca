namespace Ostrevalde.Game.Devtools;

/// <summary>Words that are written into a picture of a window, and into no table.</summary>
static class Sketching
{
    public static LocalizedLabel Saying(this LocalizedLabel label, string text)
    {
        label.RefreshExplicit(text);
        return label;
    }

    public static ActionButton Saying(this ActionButton button, string text)
    {
        button.Label.RefreshExplicit(text);
        return button;
    }
}
