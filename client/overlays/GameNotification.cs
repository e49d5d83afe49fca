namespace Ostrevalde.Client;

/// <summary>A toast: fades in, stays, and fades out again, whatever speed the game runs at.</summary>
public sealed class GameNotification(float duration) : View, IStepped
{
    const float transitionDuration = 0.3f;
    static readonly SKPoint rise = new(0, -16);

    CanvasGroup canvasGroup;
    double time;

    public LocalizedLabel Text { get; private set; }

    protected override Component Build(Layout ui) => ui.Toast([Text = ui.Strong(align: Align.Centre)]);

    protected override void OnAdded() => canvasGroup = Object.Add(new CanvasGroup { Opacity = 0, BlocksPresses = false });
    protected override void OnDisabled() => Object.Destroy();

    public void Step()
    {
        var shown = time / transitionDuration;
        var gone = (time - duration - transitionDuration) / transitionDuration;
        canvasGroup.Opacity = (float)Math.Min(shown, 1 - gone);
        Rect.Shift = new(0, rise.Y * (1 - canvasGroup.Opacity));
        if (gone >= 1) Object.Destroy();
        time += World.Real.Elapsed;
    }
}

public sealed partial class Layout
{
    /// <summary>Stands at the top, above the dimming of windows.</summary>
    public Component Toast(ReadOnlySpan<Component> parts) =>
        Face("Toast", Kit.Toast, Ground.Night, new Row(Grid.Unit, new(40, 12, 40, 12)), parts).AtLeast(240, 48)
            .Pinned(new(0.5f, 0, 0.5f, 0, 0, 144));
}
