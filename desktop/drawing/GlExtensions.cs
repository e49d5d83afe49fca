using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

static unsafe class GlExtensions
{
    /// <param name="isStretched">Whether it is shown in other sizes, too. Without that it is copied faster.</param>
    public static uint AddTexture(this GL gl, int width, int height, bool isStretched = true) =>
        gl.AddTexture(width, height, InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte,
            isStretched ? GLEnum.Linear : GLEnum.Nearest);

    public static uint AddDepthTexture(this GL gl, int width, int height) =>
        gl.AddTexture(width, height, InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt,
            GLEnum.Nearest);

    static uint AddTexture(this GL gl, int width, int height, InternalFormat kept, PixelFormat format, PixelType type,
        GLEnum filter)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, kept, (uint)width, (uint)height, 0, format, type, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }

    /// <summary>Copies a part of a painted picture to the same place in a texture.</summary>
    public static void CopyToTexture(this GL gl, uint texture, SKBitmap pixels, SKRectI part)
    {
        if (part.IsEmpty) return;
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, pixels.Width);
        gl.TexSubImage2D(TextureTarget.Texture2D, 0, part.Left, part.Top, (uint)part.Width, (uint)part.Height,
            PixelFormat.Rgba, PixelType.UnsignedByte, (void*)pixels.GetAddress(part.Left, part.Top));
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    /// <summary>Fills a buffer anew, so that the driver need not wait for the frame before.</summary>
    public static void Fill<T>(this GL gl, BufferTargetARB target, uint buffer, ReadOnlySpan<T> data) where T : unmanaged
    {
        gl.BindBuffer(target, buffer);
        gl.BufferData(target, (nuint)(data.Length * Unsafe.SizeOf<T>()), data, BufferUsageARB.StreamDraw);
    }

    /// <summary>Describes one member of the struct in the bound buffer.</summary>
    public static void Attribute<T>(this GL gl, uint place, int size, int offset, bool isBytes = false,
        bool isPerInstance = false) where T : unmanaged
    {
        gl.EnableVertexAttribArray(place);
        gl.VertexAttribPointer(place, size, isBytes
            ? VertexAttribPointerType.UnsignedByte
            : VertexAttribPointerType.Float, isBytes, (uint)sizeof(T), (void*)offset);
        gl.VertexAttribDivisor(place, isPerInstance ? 1u : 0u);
    }
}
