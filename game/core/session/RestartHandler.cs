/*
 * Counts down to a restart from either of two sources: a system message, which is passed on
 * through ServerManager, or ServerManager's own event. RestartPlanned stores the time and starts a
 * check each second, and CheckTime logs the player out. The logout event then clears the time and
 * stops the check.
 */
namespace Ostrevalde.Game.Core;

/// <summary>Warns of a planned restart of the server, and logs the player out when its time has come.</summary>
public sealed class RestartHandler : Component
{
    const int secondsWorthAPopup = 5;

    DateTime? restartTime;

    sealed record Announcement(long startTime);

    protected override void OnFirstEnabled()
    {
        ServerManager.ServerRestartPlannedEvent += RestartPlanned;
        ServerMessageHandler.MessageReceivedEvent += MessageReceived;
        UserManager.UserLoggedOutEvent += UserLoggedOut;
    }

    protected override void OnDestroyed()
    {
        ServerManager.ServerRestartPlannedEvent -= RestartPlanned;
        ServerMessageHandler.MessageReceivedEvent -= MessageReceived;
        UserManager.UserLoggedOutEvent -= UserLoggedOut;
    }

    static void MessageReceived(ServerMessage message)
    {
        if (message is not { channel: GameConstants.Message.ChannelSystem, topic: GameConstants.Message.TopicRestart }) return;
        // Without a time it would throw everybody out at once.
        if (JsonUtils.TryParse<Announcement>(message.data, out var announcement) && announcement.startTime > 0)
            ServerManager.MarkServerRestarting(announcement.startTime.ToDateTime());
    }

    void RestartPlanned(DateTime time)
    {
        if (!UserManager.Instance.IsUserLoggedIn) return;
        var seconds = DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, time);
        // With 6 seconds left the player is warned, with 5 no longer; the logout follows in both
        // cases.
        if (seconds > secondsWorthAPopup && WindowController.HasInstance) Warn(seconds);
        restartTime = time;
        // A later announcement replaces the time, while the timer already running goes on, so
        // there are never two.
        if (!IsInvoking(CheckTime)) InvokeRepeating(CheckTime, 0, 1);
    }

    static void Warn(int seconds) => CommonWindows.Tell(null, "text_restart_title", text: LocalizationManager.GetText("text_restart", $"{seconds}"));

    void CheckTime()
    {
        // Fires from one second before the time, and also when it has already passed.
        if (restartTime is { } time && (time - GameTime.UtcNow).TotalSeconds <= 1) UserManager.Instance.Logout(SessionMaintainer.LogoutReasonRestart);
    }

    void UserLoggedOut(string reason)
    {
        restartTime = null;
        CancelInvoke(CheckTime);
    }
}
