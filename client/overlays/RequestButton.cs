namespace Ostrevalde.Client;

/// <summary>Disables its button and turns a wheel on it while the server works on one of the tags.</summary>
public sealed class RequestButton(Button button, RequestTag[] tags) : Component
{
    Picture? requestWheel;

    protected override void OnEnabled()
    {
        Follow(RequestActivityMonitor.TagStateChangedEvent, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var busy = RequestActivityMonitor.HasInstance && RequestActivityMonitor.Instance.IsAnyTagActive(tags);
        if (busy) requestWheel ??= PlaceWheel();
        if (requestWheel is not null) requestWheel.IsActive = busy;
        button.SetInteractable(this, !busy);
    }

    Picture PlaceWheel()
    {
        var wheel = new Layout().Wheel().Pinned(Pin.On(0.5f, 0.5f));
        Object.Place(wheel.Object);
        return wheel;
    }
}

public static class RequestWords
{
    /// <summary>Waits while the server works on one of these.</summary>
    public static ActionButton Awaiting(this ActionButton button, params RequestTag[] tags)
    {
        button.Object.Add(new RequestButton(button.Button, tags));
        return button;
    }
}
