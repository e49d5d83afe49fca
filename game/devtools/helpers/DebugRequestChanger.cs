namespace Ostrevalde.Game.Devtools;

/// <summary>Whoever holds Alt, Shift and D sees what happens when the server dies: requests that start meanwhile fail as if it had.</summary>
public sealed class DebugRequestChanger : Component
{
    protected override void OnEnabled() => RequestQueue.RequestStartedEvent += RequestStarted;
    protected override void OnDisabled() => RequestQueue.RequestStartedEvent -= RequestStarted;

    void RequestStarted(RequestAsyncOp tracker)
    {
        var isWanted = World.Input.IsHeld(Key.Alt) && World.Input.IsHeld(Key.Shift) && World.Input.IsHeld(Key.D);
        if (isWanted) RequestQueue.GetRequest(tracker.RequestId)?.SetMockResponse(() => new(GameConstants.RequestCodeServerDead, Time: 0));
    }
}
