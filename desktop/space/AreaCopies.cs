using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>Copies many small areas of a picture in one go, which costs far less than one after the other.</summary>
sealed unsafe class AreaCopies
{
    readonly GL gl;
    readonly Shader withDepth, blended;
    readonly uint array, buffer;

    public AreaCopies(GL gl)
    {
        this.gl = gl;
        withDepth = new(gl, Vertex, WithDepth, "picture", "depths");
        blended = new(gl, Vertex, Blended, "samples");
        (array, buffer) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribIPointer(0, 4, VertexAttribIType.Int, (uint)sizeof(SKRectI), null);
        gl.VertexAttribDivisor(0, 1);
    }

    /// <summary>From a picture that wraps around at its edges, to one with several samples.</summary>
    /// <param name="shift">From a pixel of the target to one of the source.</param>
    public void CopyWithDepth(RenderTarget from, RenderTarget to, ReadOnlySpan<SKRectI> areas, SKPointI shift)
    {
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, from.Depth);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, from.Texture);
        gl.DepthFunc(DepthFunction.Always);
        Draw(withDepth, to, areas, shift);
        gl.DepthFunc(DepthFunction.Less);
    }

    /// <summary>From a picture with several samples to a plain one.</summary>
    public void CopyBlended(RenderTarget from, RenderTarget to, ReadOnlySpan<SKRectI> areas, SKPointI shift)
    {
        gl.BindTexture(TextureTarget.Texture2DMultisample, from.Texture);
        gl.Disable(EnableCap.DepthTest);
        Draw(blended, to, areas, shift);
        gl.Enable(EnableCap.DepthTest);
    }

    void Draw(Shader shader, RenderTarget to, ReadOnlySpan<SKRectI> areas, SKPointI shift)
    {
        to.Bind();
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        shader.Use();
        shader.Set("size", new Vector2(to.Width, to.Height));
        shader.Set("shift", new Vector2(shift.X, shift.Y));
        gl.BindVertexArray(array);
        gl.Fill(BufferTargetARB.ArrayBuffer, buffer, areas);
        gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)areas.Length);
        gl.Enable(EnableCap.CullFace);
    }

    const string Vertex = """
        #version 330 core
        uniform vec2 size;
        layout(location = 0) in ivec4 area;
        void main() {
            vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
            gl_Position = vec4(mix(vec2(area.xy), vec2(area.zw), corner) / size * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    const string WithDepth = """
        #version 330 core
        uniform sampler2D picture;
        uniform sampler2D depths;
        uniform vec2 shift;
        out vec4 pixel;
        void main() {
            ivec2 at = ivec2(gl_FragCoord.xy + shift) % textureSize(picture, 0);
            pixel = texelFetch(picture, at, 0);
            gl_FragDepth = texelFetch(depths, at, 0).r;
        }
        """;

    const string Blended = """
        #version 330 core
        uniform sampler2DMS samples;
        uniform vec2 shift;
        out vec4 pixel;
        void main() {
            ivec2 at = ivec2(gl_FragCoord.xy + shift);
            vec3 sum = texelFetch(samples, at, 0).rgb + texelFetch(samples, at, 1).rgb + texelFetch(samples, at, 2).rgb + texelFetch(samples, at, 3).rgb;
            pixel = vec4(sum / 4.0, 1.0);
        }
        """;
}
