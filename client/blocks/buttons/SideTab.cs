using System.Runtime.CompilerServices;

namespace Ostrevalde.Client;

/// <summary>One of several pages in a column at the left: a picture, a name, and a second line such as the time left.</summary>
public sealed class SideTab(Panel panel, Button button, Picture icon, LocalizedLabel title, LocalizedLabel line) : Component
{
    public Picture Icon => icon;
    public LocalizedLabel Title => title;
    public LocalizedLabel Line => line;

    public bool IsOpen
    {
        set
        {
            panel.Piece = value ? Kit.Paper : Kit.NightRow;
            Object.Ground = value ? Ground.Paper : Ground.Night;
            button.IsInteractable = !value;
        }
    }

    public void Show(string text, bool isOpen)
    {
        line.RefreshExplicit(text);
        line.IsActive = text != "";
        IsOpen = isOpen;
    }
}

public sealed partial class Layout
{
    public SideTab SideTab(string icon, string textId, Action pressed,
        [CallerArgumentExpression(nameof(pressed))] string name = "")
    {
        var picture = Icon(icon, 40, Tone.Plain);
        var title = Strong(textId);
        var line = Small();
        var face = Face(NameOf(name), Kit.NightRow, Ground.Night, new Row(12, 12),
            [picture, Column([title, line], 0).Grow()]).AtLeast(200, 72);
        return face.Object.Add(new SideTab(face.Object.Get<Panel>()!, Pressing(face, pressed), picture, title, line));
    }
}
