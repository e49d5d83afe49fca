namespace Ostrevalde.Game.Kingdom;

/// <summary>What the server tells of a whole kingdom.</summary>
/// <param name="localCastleCoord">Where the camera begins: at the own castle, if it stands there.</param>
/// <param name="monsterLocationDespawnDate">Until then there are monsters.</param>
public sealed record KingdomMapInfo(string fullId, int id, KingdomMapInfo.Level[] levels, IntVector2 localCastleCoord,
    DateTime? monsterLocationDespawnDate)
{
    public sealed record Level(int number, int size);

    public static KingdomMapInfo From(KingdomMapInfoResponse answer) => new(
        answer._id, KingdomMapHelper.ConvertKingdomMapId(answer._id),
        [.. answer.mapLevels.Select(level => new Level(level.map_lvl, 2 * level.map_size))],
        new(answer.castle_xy), answer.monstersCleanTs > DateTime.UnixEpoch ? answer.monstersCleanTs : null);

    public bool HasMonsters => monsterLocationDespawnDate > GameTime.UtcNow;
}

public readonly record struct KingdomMapCircle(IntVector2 center, float radius)
{
    public bool Holds(IntVector2 coord) => IntVector2.Distance(center, coord) <= radius;
}

/// <summary>One kingdom, as far as the client knows it.</summary>
public sealed class KingdomMapState
{
    public KingdomMapInfo? info;

    /// <summary>The oldest first.</summary>
    public List<KingdomMapLocation> locations = [];
    public readonly List<Expedition> expeditions = [], endedExpeditions = [];
    public KingdomMapCircle lastLoadedArea = new(new(0, 0), 1);
    public bool monstersSpawned;

    /// <summary>What was told of marches while their list was on its way, which may be older.</summary>
    public readonly Dictionary<string, Expedition> marchNews = [];

    public BufferedEvent locationsChanged = null!, remoteLocationsChanged = null!, expeditionsChanged = null!;

    public void Reset()
    {
        info = null;
        locations = [];
        expeditions.Clear();
        endedExpeditions.Clear();
        marchNews.Clear();
    }
}
