namespace Ostrevalde.Client;

/// <summary>A red number on the upper right corner of whatever it belongs to.
/// It vanishes with the last thing to do.</summary>
public sealed class Badge(LocalizedLabel label) : Component
{
    internal const float Size = 24;
    const float DotSize = 16, PopSeconds = 0.3f;

    int shown;

    /// <summary>A number that has grown pops up once.</summary>
    /// <param name="isCounted">Otherwise it only says that there is something.</param>
    public void Show(int count, bool isCounted = true)
    {
        IsActive = count > 0;
        label.RefreshExplicit(isCounted ? GameFormatHelper.FormatSmallCount(count) : "");
        Rect.LeastWidth = Rect.LeastHeight = isCounted ? Size : DotSize;
        if (count > shown && Object.IsRunning) this.Animate(PopSeconds, size => Rect.Scale = 0.4f + size * 0.6f, Ease.Back);
        shown = count;
    }

    // Hidden while it pops up, it would stay small.
    protected override void OnDisabled() => Rect.Scale = 1;
}

public sealed partial class Layout
{
    public Badge Badge(Component owner)
    {
        var label = Text(Type.SmallStrong, "", Tone.Plain, Align.Centre);
        var face = Face("Badge", Kit.Badge, Ground.Stone, new Row(0, new(7, 0, 7, 0)), [label.Grow()])
            .AtLeast(Client.Badge.Size, Client.Badge.Size).Pinned(new(1, 0, 0.7f, 0.3f));
        owner.Object.Place(face.Object).IsActive = false;
        return face.Object.Add(new Badge(label));
    }
}
