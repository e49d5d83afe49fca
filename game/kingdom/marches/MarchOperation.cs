using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Kingdom;

/// <summary>An own march as work like any other: speed-ups make its way shorter.</summary>
public sealed class MarchOperation(string expeditionId) : IShortenable
{
    static KingdomMapManager Map => KingdomMapManager.Instance;

    Expedition? March => Map.GetHomeExpedition(expeditionId);

    public bool IsFinished => March is null || GetRemainingSeconds() <= 0;
    public int GetRemainingSeconds() => March?.GetRemainingSeconds() ?? 0;
    public float GetProgress() => 1 - Math.Max(March?.GetProgress() ?? 1, 0);
    public TimeSkipTarget GetTimeSkipTarget() => TimeSkipTarget.Travel;

    /// <summary>Marches take one thing at a time.</summary>
    public void Shorten(ItemStack[] items) => Map.ShortenExpedition(expeditionId, items[0].id);
}
