namespace Ostrevalde.Client;

/// <summary>Where a part of the main screen stands, and how wide it is.
/// Negative distances count from the far edge.</summary>
/// <param name="beside">The room that others need in the same line.</param>
public sealed class HudPlace(float x, float y, float width, HudPlace? narrow = null, float beside = 0) : Component
{
    /// <summary>The place on canvases below 1280.</summary>
    internal HudPlace On(float canvasWidth) => canvasWidth < 1280 && narrow is not null ? narrow : this;

    internal void Place(RectTransform part, float left, float canvasWidth, float canvasHeight)
    {
        var wide = part.OwnWidth ?? (width > 0 ? width : Fit(part.MeasureWidth(), canvasWidth - 2 * Math.Abs(x) - beside));
        var high = part.MeasureHeight(wide).Wanted;
        part.Place(left + (x < 0 ? canvasWidth + x - wide : x), y < 0 ? canvasHeight + y - high : y, wide, high);
    }

    static float Fit(Extent length, float room) => Math.Max(length.Least, Math.Min(length.Wanted, room));
}

/// <summary>Keeps each part at its edge. Beyond a certain width only the map grows.</summary>
sealed class HudPlaces : Layers
{
    public override void Arrange(float width, float height)
    {
        var middle = Math.Min(width, FrameSize.WidestCanvas);
        foreach (var part in Object.Children)
            if (part.IsActive) part.Get<HudPlace>()!.On(width).Place(part.Rect, (width - middle) / 2, middle, height);
    }
}
