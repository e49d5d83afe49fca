namespace Ostrevalde.Engine;

/// <summary>Chooses a number by dragging or pressing along the element's width.</summary>
public sealed class Slider(Action<float>? changed = null) : Control, IDragHandler
{
    float value, least, most = 1, knob = 24;

    public Action<float>? Changed { get; set; } = changed;
    public float Least { get => least; set => ChangeLook(ref least, value); }
    public float Most { get => most; set => ChangeLook(ref most, value); }

    /// <summary>Only whole numbers.</summary>
    public bool IsWhole { get; set; }

    /// <summary>The knob's width: its middle stands where the pointer is.</summary>
    public float Knob { get => knob; set => ChangeLook(ref knob, value); }

    public float Value
    {
        get => value;
        set
        {
            if (ChangeLook(ref this.value, Fitting(value))) Changed?.Invoke(this.value);
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float Share => Most > Least ? (value - Least) / (Most - Least) : 0;

    public void SetSilently(float newValue) => ChangeLook(ref value, Fitting(newValue));

    public void DragMoved(Pointer pointer)
    {
        if (IsInteractable) Follow(pointer);
    }

    // A finger may only want to scroll the list around it.
    protected override void OnDown(Pointer pointer)
    {
        if (!pointer.IsFinger) Follow(pointer);
    }

    protected override void OnClicked(Pointer pointer)
    {
        if (pointer.IsFinger) Follow(pointer);
    }

    void Follow(Pointer pointer)
    {
        var way = Math.Max(1, Rect.Width - Knob);
        Value = Least + (Most - Least) * Math.Clamp((Rect.FromCanvas(pointer.Position).X - Knob / 2) / way, 0, 1);
    }

    float Fitting(float wanted) => Math.Clamp(IsWhole ? MathF.Round(wanted) : wanted, Least, Math.Max(Least, Most));
}
