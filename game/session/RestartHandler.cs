namespace Ostrevalde.Game.Session;

/// <summary>Warns of a planned restart of the server, and logs the player out when its time has come.</summary>
public sealed class RestartHandler : Component
{
    const int secondsWorthAPopup = 5;

    DateTime? restartTime;

    protected override void OnEnabled()
    {
        Follow(ServerMessageHandler.Of(Topics.Restart), RestartAnnounced);
        Follow(ServerManager.ServerRestartPlannedEvent, RestartPlanned);
        Follow(UserManager.UserLoggedOutEvent, UserLoggedOut);
    }

    static void RestartAnnounced(Push<RestartMessage> message)
    {
        // Without a time it would throw everybody out at once.
        if (message.Data.startTime > DateTime.UnixEpoch) ServerManager.MarkServerRestarting(message.Data.startTime);
    }

    void RestartPlanned(DateTime time)
    {
        if (!UserManager.Instance.IsUserLoggedIn) return;
        var seconds = DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, time);
        if (seconds > secondsWorthAPopup && WindowController.HasInstance) Warn(seconds);
        restartTime = time;
        if (!IsInvoking(CheckTime)) InvokeRepeating(CheckTime, 0, 1);
    }

    static void Warn(int seconds) =>
        CommonWindows.Tell(null, "text_restart_title", text: LocalizationManager.GetText("text_restart", $"{seconds}"));

    void CheckTime()
    {
        if (restartTime is { } time && (time - GameTime.UtcNow).TotalSeconds <= 1)
            UserManager.Instance.Logout(SessionMaintainer.LogoutReasonRestart);
    }

    void UserLoggedOut()
    {
        restartTime = null;
        CancelInvoke(CheckTime);
    }
}
