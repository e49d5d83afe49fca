namespace Ostrevalde.Engine;

/// <summary>Something to press, drag or type into. How it looks is the matter of other components on its object.</summary>
public abstract class Control : Component, IPointerHandler
{
    readonly HashSet<object> refusing = [];
    bool isDown, isHovered;

    /// <summary>Held, with the pointer still on it.</summary>
    public bool IsDown => isDown && isHovered;
    public bool IsHovered => isHovered;

    /// <summary>Whether all owners agree that it can be used, and all groups around it.</summary>
    public bool IsInteractable
    {
        get => refusing.Count == 0 && IsGroupInteractable();
        set => SetInteractable(this, value);
    }

    /// <summary>Each owner has a wish of its own; the control works when nobody refuses.</summary>
    public void SetInteractable(object owner, bool state)
    {
        if (state ? refusing.Remove(owner) : refusing.Add(owner)) Redraw();
    }

    public void PointerEntered(Pointer pointer) => ChangeLook(ref isHovered, true);
    public void PointerLeft(Pointer pointer) => ChangeLook(ref isHovered, false);

    public void PointerDown(Pointer pointer)
    {
        if (pointer.Button != PointerButton.Left || !IsInteractable) return;
        ChangeLook(ref isDown, true);
        OnDown(pointer);
    }

    public void PointerUp(Pointer pointer)
    {
        if (ChangeLook(ref isDown, false)) OnUp(pointer);
    }

    public void PointerClicked(Pointer pointer)
    {
        if (pointer.Button != PointerButton.Left) return;
        if (IsInteractable) OnClicked(pointer);
        else OnRefused();
    }

    protected virtual void OnDown(Pointer pointer) { }
    protected virtual void OnUp(Pointer pointer) { }
    protected virtual void OnClicked(Pointer pointer) { }

    /// <summary>Clicked while it can't be used.</summary>
    protected virtual void OnRefused() { }

    protected override void OnDisabled()
    {
        isDown = isHovered = false;
        if (World.Stage.Focus == this) World.Stage.Focus = null;
    }

    bool IsGroupInteractable()
    {
        for (var thing = Object; thing is not null; thing = thing.Parent)
            if (thing.Get<CanvasGroup>() is { IsInteractable: false }) return false;
        return true;
    }
}
