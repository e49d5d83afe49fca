namespace Ostrevalde.Client;

/// <summary>Disables its button and turns a wheel on it while the server works on one of the tags.</summary>
/// <remarks>
/// After a press it rests a little longer: the second press of a double click was not meant for what the answer has put
/// there.
/// </remarks>
public sealed class RequestButton(Button button, RequestTag[] tags) : Component, IPointerHandler
{
    Picture? requestWheel;
    bool isPressed;

    protected override void OnEnabled()
    {
        Follow(RequestActivityMonitor.TagStateChangedEvent, Refresh);
        Refresh();
    }

    void IPointerHandler.PointerClicked(Pointer pointer) => isPressed = true;

    void Refresh()
    {
        var busy = RequestActivityMonitor.HasInstance && RequestActivityMonitor.Instance.IsAnyTagActive(tags);
        if (busy) requestWheel ??= PlaceWheel();
        if (requestWheel is not null) requestWheel.IsActive = busy;
        if (busy)
        {
            CancelInvoke();
            button.SetInteractable(this, false);
        }
        else if (isPressed) Invoke(Free, WindowController.TimeToSee);
        else Free();
    }

    void Free()
    {
        isPressed = false;
        button.SetInteractable(this, true);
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
