namespace Ostrevalde.Game.Economy;

/// <summary>Where the technologies of a category stand. Trees grow to the right; the
/// roads follow from what each technology needs.</summary>
public sealed record TechnologyLayout(string category, TechnologyLayout.Node[] nodes)
{
    /// <param name="x">Its column.</param>
    /// <param name="y">Its row.</param>
    public sealed record Node(string id, float x, float y);

    // As the player sees them: rows below each other, a dot where nothing stands.
    static readonly Dictionary<string, string> drawn = new()
    {
        ["economy"] = """
            construction  vaults
            food          gathering  packs
            wood          stone
            .             ore        gold
            """,
        ["military"] = """
            .        barracks
            drill    healing
            .        army_atk
            .        army_def    army_hp
            inf_atk  inf_tier_2  inf_tier_3  inf_tier_4
            rng_atk  rng_tier_2  rng_tier_3  rng_tier_4
            cav_atk  cav_tier_2  cav_tier_3  cav_tier_4
            sge_atk  sge_tier_2  sge_tier_3  sge_tier_4
            """,
        ["defence"] = """
            wall_strength  wall_durability
            wall_repair
            ainf_tier_1    ainf_tier_2      ainf_tier_3  ainf_tier_4
            .              trap_crafting    trap_atk
            arng_tier_1    arng_tier_2      arng_tier_3  arng_tier_4
            acav_tier_1    acav_tier_2      acav_tier_3  acav_tier_4
            """,
        ["exploration"] = """
            .         .                gather_priority
            scouting  march            banner
            .         .                rally_priority
            .         hunt_2           hunt_3           hunt_4
            .         chase            .                hunt_5
            hunt_1    energy_saver
            .         energy_limit
            .         energy_recovery
            .         hunt_travel
            """,
    };

    /// <summary>None for a category that nobody has drawn.</summary>
    public static TechnologyLayout? Drawn(string category) =>
        drawn.TryGetValue(category, out var rows) ? new(category, Read(rows)) : null;

    static Node[] Read(string rows) =>
    [
        .. from row in rows.Split('\n').Index()
           from place in row.Item.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index()
           where place.Item != "."
           select new Node("rsrch_" + place.Item, place.Index, row.Index),
    ];
}
