namespace Ostrevalde.Client;

/// <summary>Dims what lies below the top window. A press on it closes that window.</summary>
public sealed class BackgroundBlend : Component, IStepped, IPointerHandler
{
    const float FadeSeconds = 0.08f;

    float currentAlpha;
    bool isWanted;

    public event Action? PressedEvent;

    protected override void OnAdded()
    {
        Object.Add(new Canvas(0));
        IsActive = false;
    }

    public void SetOrder(int order) => Object.Get<Canvas>()!.Order = order;
    public void Show()
    {
        isWanted = true;
        IsActive = true;
    }
    public void Hide() => isWanted = false;
    public void ActionPressed() => PressedEvent?.Invoke();

    public void Step()
    {
        var change = World.Game.Elapsed / FadeSeconds;
        ChangeLook(ref currentAlpha, Math.Clamp(currentAlpha + (isWanted ? change : -change), 0, 1));
        if (currentAlpha == 0 && !isWanted) IsActive = false;
    }

    public override void Draw(DrawList list, SKRect box, Ground ground) =>
        list.Fill(box, Palette.Dim.WithAlpha((byte)(Palette.Dim.Alpha * currentAlpha)));

    // A press while it fades out belongs to whatever lies below.
    bool ICatching.Catches(SKPoint point) => isWanted;

    // The window in front of it, and not the one that it has been moved to since.
    object? IPointerHandler.MeantFor(Pointer pointer) => Object.Get<Canvas>()!.Order;
    void IPointerHandler.PointerClicked(Pointer pointer) => ActionPressed();
}
