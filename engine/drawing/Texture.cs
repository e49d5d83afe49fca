namespace Ostrevalde.Engine;

/// <summary>A picture too large or too lively for the atlas. The desktop keeps its copy on the graphics card.</summary>
public abstract class Texture
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>Grows whenever the picture must be copied or drawn again.</summary>
    public int Version { get; protected set; }
}

/// <summary>A picture that was painted or loaded.</summary>
public sealed class BitmapTexture : Texture
{
    public BitmapTexture(SKBitmap pixels) => Replace(pixels);

    public SKBitmap Pixels { get; private set; } = null!;

    public void Replace(SKBitmap pixels)
    {
        Pixels = pixels;
        Width = pixels.Width;
        Height = pixels.Height;
        Version++;
    }
}
