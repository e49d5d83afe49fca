namespace Ostrevalde.Client;

/// <summary>Shows a wheel while the server works on one kind of thing.</summary>
public sealed class RequestSpinner(Picture wheel, RequestTag requestTag) : Component
{
    protected override void OnEnabled()
    {
        Follow(RequestActivityMonitor.TagStateChangedEvent, TagStateChanged);
        wheel.IsActive = RequestActivityMonitor.HasInstance && RequestActivityMonitor.Instance.IsTagActive(requestTag);
    }

    void TagStateChanged(RequestTag tag, bool isActive)
    {
        if (tag == requestTag) wheel.IsActive = isActive;
    }
}
