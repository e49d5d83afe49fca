namespace Ostrevalde.Engine;

/// <summary>
/// Draws its object and all below it in an order of its own: above everything with a lower number, wherever it stands
/// in the tree.
/// </summary>
public sealed class Canvas(int order) : Component
{
    int order = order;

    public int Order { get => order; set => ChangeLook(ref order, value); }
}

/// <summary>Fades a group of elements, or takes presses away from all of them.</summary>
public sealed class CanvasGroup : Component
{
    float opacity = 1;
    bool isInteractable = true;

    public float Opacity { get => opacity; set => ChangeLook(ref opacity, Math.Clamp(value, 0, 1)); }

    /// <summary>Off: buttons below look and act as if they were disabled.</summary>
    public bool IsInteractable { get => isInteractable; set => ChangeLook(ref isInteractable, value); }

    /// <summary>Off: presses go through to whatever lies behind.</summary>
    public bool BlocksPresses { get; set; } = true;
}
