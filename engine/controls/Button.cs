namespace Ostrevalde.Engine;

public sealed class Button(Action? pressed = null) : Control
{
    public Action? Pressed { get; set; } = pressed;
    public Action? Down { get; set; }
    public Action? Up { get; set; }

    /// <summary>The next press takes back what one has done: a double click is only one.</summary>
    public bool IsToggle { get; set; }

    /// <summary>A press while it is disabled. Whoever waits for something may remember it.</summary>
    public Action? Refused { get; set; }

    /// <summary>A press by code. It does what a person's press would do.</summary>
    public void Press()
    {
        if (!IsInteractable)
        {
            Refused?.Invoke();
            return;
        }
        Down?.Invoke();
        Up?.Invoke();
        Pressed?.Invoke();
    }

    protected override void OnDown(Pointer pointer) => Down?.Invoke();
    protected override void OnUp(Pointer pointer) => Up?.Invoke();

    protected override void OnClicked(Pointer pointer)
    {
        if (!IsToggle || pointer.Clicks == 1) Pressed?.Invoke();
    }

    protected override void OnRefused() => Refused?.Invoke();
}
