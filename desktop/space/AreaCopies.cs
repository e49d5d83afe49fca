using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>An area of one picture, and the lower left corner of its copy in another one.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct AreaCopy(SKRectI Area, SKPointI Place);

/// <summary>Copies many small areas of a picture in one go, which costs far less than one after the other.</summary>
sealed unsafe class AreaCopies
{
    readonly GL gl;
    readonly Shader there, back;
    readonly uint array, buffer;

    /// <param name="samples">For each pixel of the picture that has several.</param>
    public AreaCopies(GL gl, int samples)
    {
        this.gl = gl;
        there = new(gl, Vertex, There, "picture", "depths");
        back = new(gl, Vertex, Back(samples), "samples");
        array = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        AddAttribute(0, 4, 0);
        AddAttribute(1, 2, sizeof(SKRectI));
    }

    /// <summary>From a picture that wraps around at its edges, to one with several samples.</summary>
    /// <param name="corner">What the areas are counted from.</param>
    public void CopyWithDepth(RenderTarget from, RenderTarget to, ReadOnlySpan<AreaCopy> areas, SKPointI corner)
    {
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, from.Depth);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, from.Texture);
        // Without the test no depth would be written either.
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Always);
        Draw(there, to, areas, corner);
        gl.DepthFunc(DepthFunction.Less);
    }

    /// <summary>From the copies in a picture with several samples to where they came from, in a plain one.</summary>
    public void CopyBack(RenderTarget from, RenderTarget to, ReadOnlySpan<AreaCopy> areas)
    {
        gl.BindTexture(TextureTarget.Texture2DMultisample, from.Texture);
        gl.Disable(EnableCap.DepthTest);
        Draw(back, to, areas, default);
    }

    void Draw(Shader shader, RenderTarget to, ReadOnlySpan<AreaCopy> areas, SKPointI corner)
    {
        to.Bind();
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        shader.Use();
        shader.Set("size", new Vector2(to.Width, to.Height));
        shader.Set("corner", new Vector2(corner.X, corner.Y));
        shader.Set("isBack", shader == back ? 1 : 0);
        gl.BindVertexArray(array);
        gl.Fill(BufferTargetARB.ArrayBuffer, buffer, areas);
        gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)areas.Length);
        gl.Enable(EnableCap.CullFace);
    }

    void AddAttribute(uint place, int size, int offset)
    {
        gl.EnableVertexAttribArray(place);
        gl.VertexAttribIPointer(place, size, VertexAttribIType.Int, (uint)sizeof(AreaCopy), (void*)offset);
        gl.VertexAttribDivisor(place, 1);
    }

    const string Vertex = """
        #version 330 core
        uniform vec2 size;
        uniform vec2 corner;
        uniform float isBack;
        layout(location = 0) in ivec4 area;
        layout(location = 1) in ivec2 place;
        flat out ivec2 shift;       // from a pixel of the target to one of the source
        void main() {
            ivec2 low = isBack > 0.0 ? area.xy : place;
            shift = (isBack > 0.0 ? place : area.xy + ivec2(corner)) - low;
            vec2 point = vec2(gl_VertexID & 1, gl_VertexID >> 1) * vec2(area.zw - area.xy) + vec2(low);
            gl_Position = vec4(point / size * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    const string There = """
        #version 330 core
        uniform sampler2D picture;
        uniform sampler2D depths;
        flat in ivec2 shift;
        out vec4 pixel;
        void main() {
            ivec2 at = (ivec2(gl_FragCoord.xy) + shift) % textureSize(picture, 0);
            pixel = texelFetch(picture, at, 0);
            gl_FragDepth = texelFetch(depths, at, 0).r;
        }
        """;

    static string Back(int count) => $$"""
        #version 330 core
        uniform sampler2DMS samples;
        flat in ivec2 shift;
        out vec4 pixel;
        void main() {
            ivec2 at = ivec2(gl_FragCoord.xy) + shift;
            vec3 sum = vec3(0.0);
            for (int i = 0; i < {{count}}; i++) sum += texelFetch(samples, at, i).rgb;
            pixel = vec4(sum / {{count}}.0, 1.0);
        }
        """;
}
