using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>
/// Copies pictures to the window, and to other sizes. Drivers can do so by themselves, but some compile what they need
/// for it at each start, while a program of the game is kept.
/// </summary>
sealed class PictureCopies(GL gl)
{
    readonly Shader shader = new(gl, Shader.Everywhere, Fragment, "picture");
    readonly uint nothing = gl.GenVertexArray();

    /// <param name="darkRows">What stays free below it.</param>
    public void Show(RenderTarget picture, int darkRows)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        if (darkRows > 0) gl.ClearBuffer(BufferKind.Color, 0, [0f, 0, 0, 1]);
        var whole = SKRectI.Create(picture.Width, picture.Height);
        Draw(picture, whole, SKRectI.Create(0, darkRows, picture.Width, picture.Height));
    }

    /// <summary>The same for a window that still shows the rest.</summary>
    /// <param name="areas">In pixels from the top left.</param>
    public void Show(RenderTarget picture, int darkRows, ReadOnlySpan<SKRectI> areas, WindowParts window)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        foreach (var area in areas)
        {
            var part = SKRectI.Create(area.Left, picture.Height - area.Bottom, area.Width, area.Height);
            var place = part with { Top = part.Top + darkRows, Bottom = part.Bottom + darkRows };
            Draw(picture, part, place);
        }
        foreach (var area in areas)
            window.Show(SKRectI.Create(area.Left, picture.Height - area.Bottom + darkRows, area.Width, area.Height));
    }

    /// <summary>Enlarges or shrinks a part to its new place.</summary>
    /// <param name="part">In rows from the bottom.</param>
    public void Stretch(RenderTarget picture, SKRectI part, RenderTarget target, SKRectI place)
    {
        target.Bind();
        Draw(picture, part, place);
    }

    void Draw(RenderTarget picture, SKRectI part, SKRectI place)
    {
        gl.Viewport(place.Left, place.Top, (uint)place.Width, (uint)place.Height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
        gl.BindTexture(TextureTarget.Texture2D, picture.Texture);
        shader.Use();
        var size = new Vector2(picture.Width, picture.Height);
        var scale = new Vector2(part.Width, part.Height) / new Vector2(place.Width, place.Height);
        shader.Set("step", scale / size);
        shader.Set("start", (new Vector2(part.Left, part.Top) - new Vector2(place.Left, place.Top) * scale) / size);
        gl.BindVertexArray(nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    const string Fragment = """
        #version 330 core
        uniform sampler2D picture;
        uniform vec2 step;      // from one pixel to the next, in the picture
        uniform vec2 start;
        out vec4 pixel;
        void main() { pixel = textureLod(picture, gl_FragCoord.xy * step + start, 0.0); }
        """;
}
