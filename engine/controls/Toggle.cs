namespace Ostrevalde.Engine;

/// <summary>On or off.</summary>
public sealed class Toggle(Action<bool>? changed = null) : Control
{
    bool isOn;

    public Action<bool>? Changed { get; set; } = changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (ChangeLook(ref isOn, value)) Changed?.Invoke(value);
        }
    }

    public void SetSilently(bool value) => ChangeLook(ref isOn, value);

    // A double click is only one.
    protected override void OnClicked(Pointer pointer)
    {
        if (pointer.Clicks == 1) IsOn = !isOn;
    }
}
