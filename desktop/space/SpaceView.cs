using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

sealed class SpaceView(GL gl) : ISpaceView
{
    RenderTarget? drawn;

    public SKRectI Draw(World world, RenderTarget picture)
    {
        if (picture == drawn) return SKRectI.Empty;
        drawn = picture;
        picture.Bind();
        gl.ClearColor(0.07f, 0.08f, 0.12f, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        return SKRectI.Create(picture.Width, picture.Height);
    }

    public void Draw(Texture texture, RenderTarget picture) { }
}
