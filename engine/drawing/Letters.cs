namespace Ostrevalde.Engine;

/// <param name="Left">From the letter's own place to the corner of its picture, in pixels.</param>
readonly record struct LetterImage(Region Region, int Left, int Top);

/// <summary>Paints each letter once for each size and quarter of a pixel.</summary>
sealed class Letters(Atlas atlas)
{
    const int Steps = 4;

    readonly Dictionary<(Face Face, ushort Id, float Size, int Step), LetterImage> images = [];
    int generation;

    /// <param name="x">Only the part after the point counts.</param>
    public LetterImage Get(Face face, ushort id, float size, float x)
    {
        if (generation != atlas.Generation) images.Clear();
        var key = (face, id, size, (int)((x - MathF.Floor(x)) * Steps));
        if (!images.TryGetValue(key, out var image))
        {
            image = Paint(face, id, size, (float)key.Item4 / Steps);
            if (generation != atlas.Generation) images.Clear();
            images[key] = image;
        }
        generation = atlas.Generation;
        return image;
    }

    LetterImage Paint(Face face, ushort id, float size, float right)
    {
        using var font = new SKFont(face.Typeface, size) { Subpixel = true, Hinting = SKFontHinting.None };
        using var path = font.GetGlyphPath(id);
        if (path is null || path.IsEmpty) return default;
        var bounds = path.Bounds;
        var (left, top) = ((int)MathF.Floor(bounds.Left), (int)MathF.Floor(bounds.Top));
        var (width, height) = ((int)MathF.Ceiling(bounds.Right + right) - left, (int)MathF.Ceiling(bounds.Bottom) - top);
        var region = atlas.Add(width, height, canvas =>
        {
            canvas.Translate(right - left, -top);
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.DrawPath(path, paint);
        });
        return new(region, left, top);
    }
}
