namespace Ostrevalde.Rules;

/// <summary>What research and the leading hero add to a town, asked by effect. All
/// values are percentages but the wall's strength.</summary>
public sealed record Bonuses(Func<string, float> Research, Func<string, float> Leader)
{
    public static readonly Bonuses None = new(_ => 0, _ => 0);

    /// <summary>What all buildings give together, as research and leader have raised it.</summary>
    public Func<string, float> Buildings { get; init; } = _ => 0;

    public float ConstructionTime => 100 / (100 + Research("construction_speed") + Leader("battle_skill_constr_speed"));

    public float Production(string resource) =>
        1 + (LeaderProduction(resource) + Leader("battle_skill_resource_prod") + Research(resource + "_production")) / 100;

    /// <summary>A statistic of one building level, from its value in the tables.</summary>
    public float Adjust(string building, string statistic, float value) => (building, statistic) switch
    {
        ("wall", "wall_max_hp") =>
            MathF.Ceiling((value + Research("wall_strength")) * (1 + Research("wall_durability") / 100)),
        ("wall", "wall_hp_regen") => value * (1 + Research("wall_repair") / 100),
        ("vault", _) when statistic.StartsWith("max_storage_") => value * (1 + Research("vault_capacity") / 100),
        (_, "troops_train_capacity") =>
            value * (1 + (Research("barracks_expansion") + Leader("battle_skill_training_capacity")) / 100),
        _ when statistic.StartsWith("res_prod_") => value * Production(statistic["res_prod_".Length..]),
        _ => value,
    };

    float LeaderProduction(string resource) =>
        resource is "food" or "wood" or "stone" or "ore" or "gold" ? Leader($"battle_skill_{resource}_prod") : 0;
}
