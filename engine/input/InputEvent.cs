namespace Ostrevalde.Engine;

/// <summary>
/// What the player or the system did, in the order it happened. Events instead of key states mean that a press
/// and its release inside one frame are both seen. Positions are in canvas units.
/// </summary>
public abstract record InputEvent;

public sealed record PointerMoved(SKPoint Position) : InputEvent;
public sealed record PointerPressed(SKPoint Position, PointerButton Button = PointerButton.Left, int Clicks = 1)
    : InputEvent;
public sealed record PointerReleased(SKPoint Position, PointerButton Button = PointerButton.Left) : InputEvent;
public sealed record WheelTurned(SKPoint Position, float Notches, float Sideways = 0) : InputEvent;
public sealed record FingerMoved(long Finger, SKPoint Position, bool IsDown, int Clicks = 1) : InputEvent;

public sealed record KeyPressed(Key Key, bool Control = false, bool Shift = false) : InputEvent;
public sealed record KeyReleased(Key Key) : InputEvent;

/// <summary>Escape, or a phone's or mouse's back button: leave the topmost thing.</summary>
public sealed record BackPressed : InputEvent;

public sealed record TextEntered(string Text) : InputEvent;

/// <summary>Text that an input method is still composing; empty when it is done or given up.</summary>
public sealed record TextComposed(string Text) : InputEvent;

public sealed record WindowResized(int PixelWidth, int PixelHeight) : InputEvent;
public sealed record FocusChanged(bool HasFocus) : InputEvent;

/// <summary>Minimised is paused, restored is resumed.</summary>
public sealed record PauseChanged(bool IsPaused) : InputEvent;
public sealed record QuitRequested : InputEvent;

public enum PointerButton { Left, Middle, Right }

public enum Key
{
    Other, Shift, Control, Alt, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp,
    PageDown, A, C, D, V, X, Y, Z, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12
}
