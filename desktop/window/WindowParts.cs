using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Ostrevalde.Desktop;

/// <summary>
/// Shows parts of a picture while the window keeps the rest. Without a graphics card, whole pictures cost more than all
/// that a quiet game draws.
/// </summary>
sealed unsafe class WindowParts
{
    readonly nint display;
    readonly nuint window;
    readonly delegate* unmanaged<nint, nuint, int, int, int, int, void> show;

    WindowParts(nint display, nuint window, nint show)
    {
        this.display = display;
        this.window = window;
        this.show = (delegate* unmanaged<nint, nuint, int, int, int, int, void>)show;
    }

    /// <summary>None where a graphics card draws, or where windows don't offer it.</summary>
    public static WindowParts? Of(SDL_Window* window, GL gl)
    {
        var about = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(about, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        var screen = SDL_GetNumberProperty(about, SDL_PROP_WINDOW_X11_SCREEN_NUMBER, 0);
        var isDrawnHere = gl.GetStringS(StringName.Renderer).StartsWith("llvmpipe");
        if (!isDrawnHere || display == 0 || SDL_EGL_GetCurrentDisplay() != 0) return null;
        var ask = (delegate* unmanaged<nint, int, nint>)SDL_GL_GetProcAddress("glXQueryExtensionsString");
        if (ask is null || Marshal.PtrToStringUTF8(ask(display, (int)screen))?.Contains("GLX_MESA_copy_sub_buffer") != true)
            return null;
        return new(display, (nuint)SDL_GetNumberProperty(about, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0),
            SDL_GL_GetProcAddress("glXCopySubBufferMESA"));
    }

    /// <param name="part">In rows from the bottom.</param>
    public void Show(SKRectI part) => show(display, window, part.Left, part.Top, part.Width, part.Height);
}
