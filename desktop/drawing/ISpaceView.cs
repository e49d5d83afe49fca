namespace Ostrevalde.Desktop;

/// <summary>Draws the three-dimensional world. The screen keeps its picture, so a changed label does not draw the world again.</summary>
interface ISpaceView
{
    /// <summary>Brings the world's picture up to date. Another picture than last time is an empty one.</summary>
    /// <returns>The parts that look different now, in pixels from the top left. They don't overlap.</returns>
    ReadOnlySpan<SKRectI> Draw(World world, RenderTarget picture);

    /// <summary>Draws anything at all, because the driver compiles its programs only with the first triangle.</summary>
    void Prepare(RenderTarget picture);

    /// <summary>Draws what a texture shows that is no painted one: a model on a turntable, for example.</summary>
    void Draw(Texture texture, RenderTarget picture);
}
