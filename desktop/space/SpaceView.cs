using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

sealed class SpaceView : ISpaceView
{
    readonly GL gl;
    readonly SolidPainter painter;
    RenderTarget? drawn, sheet;
    StillWorld? still;
    Look look;
    SKPointI corner;

    public SpaceView(GL gl) => (this.gl, painter) = (gl, new(gl, new(gl)));

    public SKRectI Draw(World world, RenderTarget picture)
    {
        var isNew = picture != drawn;
        if (isNew) Begin(picture);
        if (world.Space.Camera is not { } camera) return isNew ? Clear(picture) : SKRectI.Empty;

        var newLook = Look.Of(camera, picture.Height);
        var middle = newLook.ToSheet(camera.Transform.Position);
        var newCorner = new SKPointI((int)MathF.Round(middle.X - picture.Width / 2f), (int)MathF.Round(middle.Y - picture.Height / 2f));
        ForgetChanges(world.Space, newLook);
        var part = SKRectI.Create(newCorner.X, newCorner.Y, picture.Width, picture.Height);
        var hasDrawn = still!.Show(world.Space, newLook, part);
        if (!isNew && !hasDrawn && look == newLook && corner == newCorner) return SKRectI.Empty;
        (look, corner) = (newLook, newCorner);
        still.CopyTo(picture, part, default);
        return SKRectI.Create(picture.Width, picture.Height);
    }

    public void Draw(Texture texture, RenderTarget picture) { }

    void Begin(RenderTarget picture)
    {
        drawn = picture;
        sheet?.Dispose();
        int Fit(int pixels) => (pixels / StillWorld.Cell + 3) * StillWorld.Cell;
        still = new(sheet = new(gl, Fit(picture.Width), Fit(picture.Height)), painter);
    }

    SKRectI Clear(RenderTarget picture)
    {
        picture.Bind();
        gl.ClearColor(0.07f, 0.08f, 0.12f, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        return SKRectI.Create(picture.Width, picture.Height);
    }

    void ForgetChanges(Space space, in Look newLook)
    {
        foreach (var box in space.Changes) still!.Forget(newLook.ToSheet(box));
        space.ForgetChanges();
    }
}
