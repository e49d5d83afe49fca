using System.Text;
using HarfBuzzSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Ostrevalde.Engine;

/// <summary>A font file, to be asked, shaped and painted. All lengths are shares of the letter size.</summary>
public sealed class Face
{
    readonly Font font;
    readonly float unit;

    internal Face(string family, int weight, SKTypeface typeface)
    {
        Family = family;
        Weight = weight;
        Typeface = typeface;
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new HarfBuzzSharp.Face(blob, index);
        unit = 1f / face.UnitsPerEm;
        font = new(face);
        font.SetFunctionsOpenType();
    }

    public string Family { get; }
    public int Weight { get; }
    public SKTypeface Typeface { get; }

    /// <summary>It belongs to none of the game's families, but may have letters that they lack.</summary>
    public bool IsOfComputer => Family == "";

    public bool Has(Rune rune) => font.TryGetNominalGlyph(rune.Value, out _);

    /// <summary>Adds the glyphs from left to right. Letters around the stretch decide how its ends join them.</summary>
    internal void Shape(string text, int start, int length, bool isRightToLeft, List<Glyph> into)
    {
        using var buffer = new Buffer { Direction = isRightToLeft ? Direction.RightToLeft : Direction.LeftToRight };
        buffer.AddUtf16(text, start, length);
        buffer.GuessSegmentProperties();
        font.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
            into.Add(new(this, (ushort)infos[i].Codepoint, (int)infos[i].Cluster, places[i].XAdvance * unit,
                places[i].XOffset * unit, -places[i].YOffset * unit));
    }
}

/// <param name="Character">Where in the text it comes from.</param>
readonly record struct Glyph(Face Face, ushort Id, int Character, float Advance, float Right, float Down);
