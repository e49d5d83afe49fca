namespace Ostrevalde.Game.Ui;

/// <summary>Shows its wheel while the server works on one kind of thing.</summary>
public sealed class RequestSpinner(RequestTag requestTag) : Component
{
    protected override void OnFirstEnabled()
    {
        RequestActivityMonitor.TagStateChangedEvent += TagStateChanged;
        IsActive = false;
    }

    protected override void OnDestroyed() => RequestActivityMonitor.TagStateChangedEvent -= TagStateChanged;

    void TagStateChanged(RequestTag tag, bool isActive)
    {
        if (tag == requestTag) IsActive = isActive;
    }
}
