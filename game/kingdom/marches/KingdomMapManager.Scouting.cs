namespace Ostrevalde.Game.Kingdom;

/// <summary>What it costs to look over somebody's wall, as the server has told for a field.</summary>
partial class KingdomMapManager
{
    readonly Dictionary<IntVector2, ScoutCost> scoutCostCache = [];

    /// <param name="playerId">Who held the field when the cost was asked; with another holder it counts no more.</param>
    public sealed record ScoutCost(int cost, IntVector2 coords, string? playerId, string locationId, int locationLevel);

    /// <summary>None until the server has told it.</summary>
    public ItemStack? GetScoutCost(KingdomMapLocation? field)
    {
        if (field is null || !scoutCostCache.TryGetValue(field.coord, out var known)) return null;
        if ((known.playerId, known.locationId, known.locationLevel) == (field.playerId, field.id, field.level))
            return new("gold", known.cost);
        scoutCostCache.Remove(field.coord);
        return null;
    }

    public void LoadScoutCost(IntVector2 coords)
    {
        if (GetLocation(coords) is not { } field) return;
        Ask(ServerMethods.Kingdoms.GetScoutCost.At(coords.x, coords.y), answer =>
        {
            TutorialCacheScoutCost(new(answer.cost, field.coord, field.playerId, field.id, field.level));
            LocationsChangedEvent.Invoke();
        });
    }

    public void ClearScoutCost(IntVector2 coords) => scoutCostCache.Remove(coords);
    public void TutorialCacheScoutCost(ScoutCost entry) => scoutCostCache[entry.coords] = entry;
}
