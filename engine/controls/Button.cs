namespace Ostrevalde.Engine;

/// <summary>What a press does. How a button looks is the matter of other components on its object.</summary>
public sealed class Button(Action? pressed = null) : Component, IPointerHandler
{
    readonly HashSet<object> refusing = [];
    bool isDown, isHovered;

    public Action? Pressed { get; set; } = pressed;
    public Action? Down { get; set; }
    public Action? Up { get; set; }

    /// <summary>Held, with the pointer still on it.</summary>
    public bool IsDown { get => isDown && isHovered; private set => ChangeLook(ref isDown, value); }
    public bool IsHovered { get => isHovered; private set => ChangeLook(ref isHovered, value); }

    /// <summary>Whether all owners agree that it can be pressed, and all groups around it.</summary>
    public bool IsInteractable
    {
        get => refusing.Count == 0 && IsGroupInteractable();
        set => SetInteractable(this, value);
    }

    /// <summary>Each owner has a wish of its own; the button works when nobody refuses.</summary>
    public void SetInteractable(object owner, bool state)
    {
        if (state ? refusing.Remove(owner) : refusing.Add(owner)) Redraw();
    }

    /// <summary>A press by code. It does what a person's press would do, and nothing on a disabled button.</summary>
    public void Press()
    {
        if (!IsInteractable) return;
        Down?.Invoke();
        Up?.Invoke();
        Pressed?.Invoke();
    }

    protected override void OnDisabled() => (IsDown, IsHovered) = (false, false);

    void IPointerHandler.PointerEntered(Pointer pointer) => IsHovered = true;
    void IPointerHandler.PointerLeft(Pointer pointer) => IsHovered = false;

    void IPointerHandler.PointerDown(Pointer pointer)
    {
        if (pointer.Button != PointerButton.Left || !IsInteractable) return;
        IsDown = true;
        Down?.Invoke();
    }

    void IPointerHandler.PointerUp(Pointer pointer)
    {
        if (!isDown) return;
        IsDown = false;
        Up?.Invoke();
    }

    void IPointerHandler.PointerClicked(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left && IsInteractable) Pressed?.Invoke();
    }

    bool IsGroupInteractable()
    {
        for (var thing = Object; thing is not null; thing = thing.Parent)
            if (thing.Get<CanvasGroup>() is { IsInteractable: false }) return false;
        return true;
    }
}
