using Ostrevalde.Engine;
using SkiaSharp;

namespace Ostrevalde.Art.Tests;

public class KitTests
{
    /// <summary>Every pair of text and ground that screens use must be readable:
    /// contrast by the rules for web pages.</summary>
    [Theory]
    [InlineData(Ground.Paper, "FCF5E3")]
    [InlineData(Ground.Paper, "F4E7C9")]
    [InlineData(Ground.Paper, "E6D3A8")]
    [InlineData(Ground.Night, "1F3058")]
    [InlineData(Ground.Gold, "FFC94F")]
    [InlineData(Ground.Stone, "3A7F38")]
    [InlineData(Ground.Stone, "3566B8")]
    [InlineData(Ground.Stone, "B4373C")]
    [InlineData(Ground.Stone, "7D46B4")]
    [InlineData(Ground.Stone, "5C647A")]
    public void Text_is_readable(Ground ground, string colour)
    {
        // Faint is for signs that are switched off.
        foreach (var tone in Enum.GetValues<Tone>().Where(tone => tone != Tone.Faint))
            Assert.True(Contrast(tone.On(ground), SKColor.Parse(colour)) >= 4.5, $"{tone} on {ground}");
    }

    [Fact]
    public void Letters_on_bars_are_readable()
    {
        foreach (var fill in new[] { Kit.FillGreen, Kit.FillGold, Kit.FillBlue, Kit.FillRed })
        {
            var piece = Kit.UnderText(fill);
            using var bitmap = new SKBitmap(piece.Width, piece.Height);
            using var canvas = new SKCanvas(bitmap);
            piece.Paint(canvas, SKRect.Create(piece.Width, piece.Height));
            var ground = bitmap.GetPixel(piece.Width / 2, piece.Height / 2);
            Assert.True(Contrast(Tone.Plain.On(Ground.Stone), ground) >= 4.5, piece.Name);
        }
    }

    [Fact]
    public void Pieces_stretch_between_their_borders()
    {
        foreach (var piece in Kit.All)
        {
            Assert.True(piece.Left + piece.Right < piece.Width && piece.Top + piece.Bottom < piece.Height, piece.Name);
            using var bitmap = new SKBitmap(piece.Width, piece.Height);
            using var canvas = new SKCanvas(bitmap);
            piece.Paint(canvas, SKRect.Create(piece.Width, piece.Height));
            // What is stretched sideways must be the same in each of its columns, and likewise for rows.
            for (var y = 0; y < piece.Height; y++)
                for (var x = piece.Left + 1; x < piece.Width - piece.Right; x++)
                    Assert.True(bitmap.GetPixel(x, y) == bitmap.GetPixel(piece.Left, y), $"{piece.Name} at {x}, {y}");
            for (var x = 0; x < piece.Width; x++)
                for (var y = piece.Top + 1; y < piece.Height - piece.Bottom; y++)
                    Assert.True(bitmap.GetPixel(x, y) == bitmap.GetPixel(x, piece.Top), $"{piece.Name} at {x}, {y}");
        }
    }

    [Fact]
    public void Fonts_and_outlines_are_installed()
    {
        foreach (var style in new[] { Type.Logo, Type.Title, Type.Figure, Type.Heading, Type.Strong, Type.Body,
            Type.Small, Type.SmallStrong })
            Assert.Contains(ArtFonts.Installed, font => font.Family == style.Family && font.Weight == style.Weight);
        Assert.NotEmpty(Icons.Roles);
    }

    static double Contrast(SKColor one, SKColor other)
    {
        var (a, b) = (Luminance(one), Luminance(other));
        return (Math.Max(a, b) + 0.05) / (Math.Min(a, b) + 0.05);
    }

    static double Luminance(SKColor colour)
    {
        static double Linear(byte channel) =>
            channel / 255.0 is var c && c <= 0.04045 ? c / 12.92 : Math.Pow((c + 0.055) / 1.055, 2.4);
        return 0.2126 * Linear(colour.Red) + 0.7152 * Linear(colour.Green) + 0.0722 * Linear(colour.Blue);
    }
}
