namespace Ostrevalde.Engine;

/// <summary>What is done to a letter's shape. The rim is painted alone, to lie below.</summary>
[Flags]
enum LetterCut : byte { Plain = 0, Bold = 1, Slanted = 2, Rim = 4 }

/// <param name="Size">In canvas units.</param>
readonly record struct Letter(Face Face, ushort Id, float Size, LetterCut Cut);

/// <param name="Left">From the letter's own place to the corner of its picture, in pixels.</param>
readonly record struct LetterImage(Region Region, int Left, int Top);

/// <summary>Paints each letter once for each size and quarter of a pixel, white, to be tinted.</summary>
sealed class Letters(Atlas atlas)
{
    const int Steps = 4;

    readonly Dictionary<(Letter Letter, int Step), LetterImage> images = [];
    int generation;

    /// <param name="letter">Its size is in pixels here.</param>
    /// <param name="x">Only the part after the point counts.</param>
    public LetterImage Get(in Letter letter, float x)
    {
        if (generation != atlas.Generation) images.Clear();
        generation = atlas.Generation;
        var step = (int)((x - MathF.Floor(x)) * Steps);
        if (images.TryGetValue((letter, step), out var image)) return image;
        image = Paint(letter, (float)step / Steps);
        // Painting may have begun a new generation.
        if (generation != atlas.Generation) images.Clear();
        generation = atlas.Generation;
        return images[(letter, step)] = image;
    }

    static float RimOf(in Letter letter) => letter.Cut.HasFlag(LetterCut.Rim) ? letter.Size * 0.2f : 0;

    LetterImage Paint(Letter letter, float right)
    {
        using var path = Outline(letter);
        if (path is null || path.IsEmpty) return default;
        var bounds = path.Bounds;
        var rim = RimOf(letter);
        var (left, top) = ((int)MathF.Floor(bounds.Left - rim), (int)MathF.Floor(bounds.Top - rim));
        var (width, height) =
            ((int)MathF.Ceiling(bounds.Right + right + rim) - left, (int)MathF.Ceiling(bounds.Bottom + rim * 1.6f) - top);
        var region = atlas.Add(width, height, canvas =>
        {
            canvas.Translate(right - left, -top);
            Paint(canvas, path, rim);
        });
        return new(region, left, top);
    }

    static SKPath? Outline(in Letter letter)
    {
        using var font = new SKFont(letter.Face.Typeface, letter.Size) { Subpixel = true, Hinting = SKFontHinting.None };
        font.Embolden = letter.Cut.HasFlag(LetterCut.Bold);
        font.SkewX = letter.Cut.HasFlag(LetterCut.Slanted) ? -0.2f : 0;
        return font.GetGlyphPath(letter.Id);
    }

    static void Paint(SKCanvas canvas, SKPath path, float rim)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (rim > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeJoin = SKStrokeJoin.Round;
            paint.StrokeWidth = rim;
            paint.ImageFilter =
                SKImageFilter.CreateDropShadow(0, rim * 0.4f, rim * 0.3f, rim * 0.3f, SKColors.White.WithAlpha(204));
        }
        canvas.DrawPath(path, paint);
    }
}
