namespace Ostrevalde.Client;

/// <summary>A bar that fills from left to right, with a text on it.</summary>
public sealed class ProgressBar(LocalizedLabel label) : Component
{
    /// <summary>What has only begun shows already.</summary>
    const float minimumSize = 16;

    float progress;
    Piece fill = Kit.FillGreen;

    public LocalizedLabel Label => label;
    public float Progress { get => progress; set => ChangeLook(ref progress, Math.Clamp(value, 0, 1)); }
    public Piece Fill { get => fill; set => ChangeLook(ref fill, value); }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        list.Image(Kit.Track, box);
        if (progress <= 0) return;
        var room = SKRect.Inflate(box, -2, -2);
        var piece = label.Text == "" ? fill : Kit.UnderText(fill);
        list.Image(piece,
            SKRect.Create(room.Left, room.Top, minimumSize + (room.Width - minimumSize) * progress, room.Height));
    }
}

public sealed partial class Layout
{
    public ProgressBar Meter()
    {
        var label = Text(Type.SmallStrong, "", Tone.Plain, Align.Centre);
        return Face("Meter", null, Ground.Stone, new Row(0, new(8, 0, 8, 0)), [label.Grow()])
            .AtLeast(96, 24).Object.Add(new ProgressBar(label));
    }
}
