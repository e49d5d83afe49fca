namespace Ostrevalde.Engine;

public sealed class Button(Action? pressed = null) : Control
{
    public Action? Pressed { get; set; } = pressed;
    public Action? Down { get; set; }
    public Action? Up { get; set; }

    /// <summary>A press by code. It does what a person's press would do, and nothing on a disabled button.</summary>
    public void Press()
    {
        if (!IsInteractable) return;
        Down?.Invoke();
        Up?.Invoke();
        Pressed?.Invoke();
    }

    protected override void OnDown(Pointer pointer) => Down?.Invoke();
    protected override void OnUp(Pointer pointer) => Up?.Invoke();
    protected override void OnClicked(Pointer pointer) => Pressed?.Invoke();
}
