using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>What every window asks before it lets the player choose an army.</summary>
static class MarchChecks
{
    static KingdomMapManager Map => KingdomMapManager.Instance;

    /// <summary>Whether a march could set out at all. Otherwise the player reads why not.</summary>
    public static bool CanSetOut(Window window, IntVector2 target)
    {
        if (Map.IsTargetWithinRange(target)) return CanSendOneMore(window);
        CommonWindows.ShowTargetOutOfRangePopup(window);
        return false;
    }

    /// <summary>Whether not all armies are out. Otherwise the player reads so.</summary>
    public static bool CanSendOneMore(Window window)
    {
        var isOneHome = Map.GetOwnExpeditionCount() < Map.maxOwnExpeditionCount;
        if (!isOneHome) CommonWindows.ShowExpeditionsMaxedPopup(window);
        return isOneHome;
    }

    /// <summary>Whether a button should invite to it. Distance and the number of marches
    /// don't count: whoever presses reads about them.</summary>
    public static bool CanAttempt(ExpeditionTask task, IntVector2 target, out ExpeditionOperationError error) =>
        Map.CanStartExpedition(new(task, Map.GetLocalPlayerCastlePosition().coords, target), out error)
            || error is ExpeditionOperationError.TooManyExpeditions or ExpeditionOperationError.TargetTooFarAway;

    public static bool CanAttempt(ExpeditionTask task, IntVector2 target) => CanAttempt(task, target, out _);

    /// <summary>Goes on at once, or after the player has agreed to lose his shield.</summary>
    /// <param name="go">Told whether he was asked: the popup is still closing then.</param>
    public static void UnlessShielded(Window window, Action<bool> go)
    {
        if (BuffManager.Instance.IsBuffActive(BuffId.Shield))
            CommonWindows.ShowConfirmShieldLossPopup(window, () => go(true));
        else go(false);
    }
}
