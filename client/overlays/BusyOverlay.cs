namespace Ostrevalde.Client;

/// <summary>Keeps the player from acting while anybody asks for it. A short wait is not shown.</summary>
public sealed class BusyOverlay : View, ICatching
{
    const float Unnoticed = 0.5f;

    readonly Dictionary<string, string> requesters = [];
    Component sign;
    LocalizedLabel reason;
    Pointer? pressing;

    protected override Component Build(Layout ui) =>
        ui.Veil(sign = ui.Float([ui.Wheel(32), reason = ui.Strong()], new(24, 16, 24, 16)));

    protected override void OnAdded() => IsActive = false;

    public void Show(string requester, string why)
    {
        requesters[requester] = why;
        Refresh();
    }

    public void Hide(string requester)
    {
        if (requesters.Remove(requester)) Refresh();
    }

    public void UpdateReason(string requester, string why)
    {
        if (requesters.ContainsKey(requester)) Show(requester, why);
    }

    protected override void OnEnabled()
    {
        // In a long frame, the next press comes before everything else is arranged anew.
        Rect.Place(0, 0, World.Stage.Width, Stage.Height);
        sign.IsActive = false;
        Invoke(ShowSign, Unnoticed);
        pressing = World.Input.Fingers.Append(World.Input.Mouse).FirstOrDefault(pointer => pointer.IsDown);
    }

    protected override void OnDisabled() => CancelInvoke();

    // A click that has begun before may end: the press itself may have led to what is waited for.
    bool ICatching.Catches(SKPoint point) => pressing is not { IsDown: true };

    void Refresh()
    {
        IsActive = requesters.Count > 0;
        reason.RefreshExplicit(string.Join('\n', requesters.Values.Where(why => why != "")));
    }

    // The start screen has a sign of its own.
    void ShowSign() => sign.IsActive = !StartScreen.IsShown;
}

public sealed partial class Layout
{
    /// <summary>Covers the whole canvas; what it holds stands in the middle.</summary>
    public Component Veil(Component part) => Group("Veil", new Layers(), [part.Pinned(Pin.On(0.5f, 0.5f))]);

    /// <summary>A wheel that turns while the server works on one kind of thing.</summary>
    public Component Spinner(RequestTag tag, float size = 24)
    {
        var wheel = Wheel(size);
        return Group("Spinner", new Layers(), [wheel]).Object.Add(new RequestSpinner(wheel, tag));
    }

    public Picture Wheel(float size = 24)
    {
        var wheel = Icon(Signs.Wheel, size);
        wheel.Object.Add(new SimpleRotation(wheel));
        return wheel;
    }
}
