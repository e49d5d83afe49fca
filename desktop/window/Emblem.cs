using Ostrevalde.Art;

namespace Ostrevalde.Desktop;

/// <summary>The game's picture in the title bar and among other programs.</summary>
static class Emblem
{
    const int Size = 128, Zoom = 3;

    public static SKBitmap Paint()
    {
        var picture = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(Zoom);
        Kit.Float.Paint(canvas, SKRect.Create(Size / (float)Zoom, Size / (float)Zoom));
        Icons.Draw(canvas, "leader", SKRect.Create(7, 7, 29, 29), Palette.Gold400);
        return picture;
    }
}
