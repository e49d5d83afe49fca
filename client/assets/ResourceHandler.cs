namespace Ostrevalde.Client;

/// <summary>
/// Finds pictures, sounds, models and widgets by their ids, knows what stands in for a missing one, and keeps models
/// that are not shown for the next who needs them.
/// </summary>
public sealed class ResourceHandler
{
    const string DefaultBuildingId = "building_workshop";

    static readonly HashSet<string> flags =
        ["EN", "TH", "KO", "PL", "ZH", "ES", "TR", "DE", "AR", "NL", "JA", "VI", "IT", "RU", "FR", "HE"];
    static ResourceHandler? instance;

    readonly Dictionary<string, Stack<SceneObject>> pools = [];
    readonly Dictionary<string, Template?> replaced = [];
    readonly List<string> missingPrefabIds = [];

    public static ResourceHandler Instance => instance ??= new();

    /// <summary>Models that were asked for and do not exist, each once.</summary>
    public IReadOnlyList<string> MissingPrefabIds => missingPrefabIds;

    public Sprite? GetSprite(string? id, bool defaultIfMissing = false) =>
        id is null ? null : Pictures.Find(id) ?? (defaultIfMissing ? Pictures.Find("icon_item_default") : null);

    public IEnumerable<Sprite?> GetSprites(IEnumerable<string> ids) => ids.Select(id => GetSprite(id));
    public Sound? GetSound(string? id) => Sounds.Find(id);

    /// <summary>The ground of a cell, one metre wide.</summary>
    public Mesh? GetTile(string id) => Terrain.Tile(id);

    public Sprite? GetResourceIcon(string id) => GetSprite("icon_" + id);
    public Sprite? GetGenericResourceIcon() => GetSprite("icon_storage");
    public Sprite? GetHeroIcon(string? heroId) =>
        (string.IsNullOrEmpty(heroId) ? null : GetSprite("icon_" + heroId)) ?? GetSprite("icon_hero_default");
    public Sprite? GetMonsterPortrait(string id) => GetSprite("icon_portrait_" + id);
    public Sprite? GetBuffIcon(string id) => GetSprite("buff_" + id);
    public Sprite? GetGuildRankFlag(int rank) => GetSprite($"icon_guild_rank_{rank}");
    public Sprite? GetFlagSprite(string? code) =>
        GetSprite(code is not null && flags.Contains(code) ? "flag_" + code.ToLowerInvariant() : "flag_uni");
    public Sprite? GetBuildingSprite(string buildingId, string? raceId = null) =>
        GetSprite("icon_" + GetBuildingPrefabId(buildingId, raceId)) ?? GetSprite("icon_building_default");
    public string GetBuildingPrefabId(string buildingId, string? raceId = null) =>
        string.IsNullOrEmpty(raceId) ? "building_" + buildingId : $"building_{buildingId}_{raceId}";

    /// <summary>A currency's picture inside a text.</summary>
    public string GetItemTextTag(string? id) => id switch
    {
        GameConstants.HardCurrencyId => "<sprite name=\"sprite_premium\">",
        GameConstants.GuildCurrencyId => "<sprite name=\"sprite_guild\">",
        GameConstants.TimeCurrencyId => "<sprite name=\"sprite_time\">",
        _ => "",
    };

    public Template? GetPrefab(string id) => replaced.TryGetValue(id, out var other) ? other : Templates.Find(id);

    /// <summary>A model from the pool or a new one. Whoever shows it switches it on.</summary>
    public SceneObject? GetPrefabInstance(string id, SceneObject parent)
    {
        if (GetPrefab(id) is null)
        {
            if (!missingPrefabIds.Contains(id)) missingPrefabIds.Add(id);
            id = DefaultBuildingId;
        }
        if (GetPrefab(id) is not { } template) return null;
        while (Pool(id).TryPop(out var free))
            if (free.IsAlive()) return parent.Place(free);
        var thing = template.Make();
        thing.Add(new ObjectPoolElement(id));
        return parent.Place(thing);
    }

    public T? GetPrefabInstance<T>(string id, SceneObject parent) where T : Component =>
        GetPrefabInstance(id, parent)?.Get<T>();

    /// <summary>Keeps the model for later. Whoever showed it hides it first.</summary>
    public void FreePrefabInstance(SceneObject thing)
    {
        if (thing.Get<ObjectPoolElement>() is { } element) Pool(element.PoolId).Push(thing);
        else thing.Destroy();
    }

    public void FreePrefabInstance(Component component) => FreePrefabInstance(component.Object);

    public void ClearPrefabPools()
    {
        foreach (var pool in pools.Values)
            while (pool.TryPop(out var free)) free.Destroy();
    }

    public int GetPrefabPoolSize() => pools.Values.Sum(pool => pool.Count);

    public void LogPrefabPoolSize()
    {
        foreach (var (id, pool) in pools) Log.Info($"{id}: {pool.Count}");
    }

    /// <summary>For developers: another template under the id; without one the id is unknown.</summary>
    public void DebugReplacePrefab(string id, Template? template) => replaced[id] = template;

    Stack<SceneObject> Pool(string id) => pools.TryGetValue(id, out var pool) ? pool : pools[id] = [];
}

/// <summary>Remembers the pool that a model returns to.</summary>
sealed class ObjectPoolElement(string poolId) : Component
{
    public string PoolId => poolId;
}
