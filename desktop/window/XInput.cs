using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Ostrevalde.Desktop;

/// <summary>
/// Under X, SDL hears of fingers only through an extension that also lets through what the window manager keeps for
/// itself, such as the press that moves a window. It is left out where there is nothing to touch.
/// </summary>
static unsafe class XInput
{
    const int Extended = 35, Pressed = 4, Released = 5, Direct = 2;

    public static void Prepare()
    {
        SDL_SetX11EventHook(&IsWanted, 0);
        if (!HasTouchscreen("/sys/class/input")) SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");
    }

    /// <param name="devices">Where Linux lists them.</param>
    public static bool HasTouchscreen(string devices) =>
        Directory.Exists(devices) && Directory.GetDirectories(devices, "event*").Any(IsTouchscreen);

    static bool IsTouchscreen(string device)
    {
        var properties = Path.Combine(device, "device", "properties");
        return File.Exists(properties)
            && uint.TryParse(File.ReadAllText(properties).Trim(), NumberStyles.HexNumber, null, out var bits)
            && (bits & Direct) != 0;
    }

    // The extension tells of each press twice: for the mouse, and for the pointer that all mice move.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsWanted(nint _, nint happened)
    {
        var news = (XEvent*)happened;
        if (news->Type != Extended || news->Kind is not (Pressed or Released)) return true;
        return news->Press->Device == news->Press->Source;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct XEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public XPress* Press;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct XPress
    {
        [FieldOffset(48)] public int Device;
        [FieldOffset(52)] public int Source;
    }
}
