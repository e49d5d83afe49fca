namespace Ostrevalde.Client;

/// <summary>A player who is logged in but hears nothing from the server has to wait.</summary>
public sealed class MessageHandlerOverlayer(BusyOverlay busyOverlay) : Component
{
    const string OverlayRequesterName = "messages";

    bool monitoring;
    StepTask? waiting;

    protected override void OnEnabled()
    {
        Follow(UserManager.UserLoggedInEvent, LoggedIn);
        Follow(UserManager.UserLoggedOutEvent, LoggedOut);
        Follow(ServerMessageHandler.DisconnectedEvent, Disconnected);
        monitoring = UserManager.HasInstance && UserManager.Instance.IsUserLoggedIn;
        Disconnected();
    }

    void LoggedIn()
    {
        monitoring = true;
        Disconnected();
    }

    void LoggedOut()
    {
        monitoring = false;
        waiting?.Stop();
        Refresh();
    }

    void Disconnected()
    {
        if (!monitoring) return;
        waiting?.Stop();
        waiting = Run(WaitForConnect());
    }

    IEnumerator<Wait> WaitForConnect()
    {
        Refresh();
        yield return Wait.Until(() => ServerMessageHandler.Instance.IsConnected);
        Refresh();
    }

    void Refresh()
    {
        if (monitoring && !ServerMessageHandler.Instance.IsConnected)
            busyOverlay.Show(OverlayRequesterName, LocalizationManager.GetText("text_not_connected"));
        else busyOverlay.Hide(OverlayRequesterName);
    }
}
