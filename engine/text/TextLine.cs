namespace Ostrevalde.Engine;

/// <param name="Face">None for a sprite.</param>
/// <param name="X">From the start of the line; <paramref name="Y"/> down from its baseline.</param>
readonly record struct PlacedGlyph(Face? Face, ushort Id, float X, float Y, float Width, Look Look);

/// <summary>
/// One line of a paragraph, ready to be drawn. Its clusters run from <paramref name="First"/> to before <paramref
/// name="End"/>.
/// </summary>
sealed record TextLine(int First, int End, float Width, PlacedGlyph[] Glyphs)
{
    /// <summary>
    /// The middle of capitals over the baseline, the height of a sprite and the air beside it, as shares of the letter
    /// size.
    /// </summary>
    public const float Middle = 0.355f, SpriteHeight = 1.25f, SpriteGap = 0.1f;

    /// <param name="left">Where the line starts, and its <paramref
    /// name="baseline"/>, inside the element that is drawn.</param>
    public void Draw(DrawList list, float left, float baseline, TextStyle style, SKColor colour)
    {
        // All rims lie under all letters, or each rim would darken the letter before it.
        if (style.Rim is { } rim)
            foreach (var glyph in Glyphs) DrawLetter(list, glyph, left, baseline, style, rim, LetterCut.Rim);
        foreach (var glyph in Glyphs)
        {
            var ink = glyph.Look.Colour ?? colour;
            if (glyph.Face is null) DrawSprite(list, glyph, left, baseline, style, ink);
            else DrawLetter(list, glyph, left, baseline, style, ink, LetterCut.Plain);
            if (glyph.Look.IsStruck) Strike(list, glyph, left, baseline, style, ink);
        }
    }

    static void DrawLetter(DrawList list, in PlacedGlyph glyph, float left, float baseline, TextStyle style, SKColor ink,
        LetterCut cut)
    {
        if (glyph.Face is not null) list.Letter(LetterOf(glyph, style, cut), left + glyph.X, baseline, glyph.Y, ink);
    }

    static Letter LetterOf(in PlacedGlyph glyph, TextStyle style, LetterCut cut)
    {
        // The computer's fonts are opened in one weight only.
        var isBold = glyph.Look.IsBold || style.Weight >= 600 && glyph.Face!.IsOfComputer;
        if (isBold && glyph.Face!.Weight < 600) cut |= LetterCut.Bold;
        if (glyph.Look.IsSlanted) cut |= LetterCut.Slanted;
        return new(glyph.Face!, glyph.Id, style.Size * glyph.Look.Size, cut);
    }

    static void DrawSprite(DrawList list, in PlacedGlyph glyph, float left, float baseline, TextStyle style, SKColor ink)
    {
        var sprite = glyph.Look.Sprite!;
        var size = style.Size * glyph.Look.Size;
        var height = size * SpriteHeight;
        var gap = size * SpriteGap;
        var box = SKRect.Create(left + glyph.X + gap, baseline - style.Size * Middle - height / 2,
            glyph.Width - 2 * gap, height);
        list.Image(sprite, box, sprite.IsTinted ? ink : SKColors.White.WithAlpha(ink.Alpha));
    }

    static void Strike(DrawList list, in PlacedGlyph glyph, float left, float baseline, TextStyle style, SKColor ink)
    {
        var (x, y) = (left + glyph.X, baseline - style.Size * 0.28f);
        list.Fill(new(x, y, x + glyph.Width, y + Math.Max(1, style.Size / 14)), ink);
    }
}
