using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Rules;

/// <summary>What research and the leading hero add to a town, asked by effect. All
/// values are percentages but the wall's strength.</summary>
public sealed record Bonuses(Func<string, float> Research, Func<string, float> Leader)
{
    public static readonly Bonuses None = new(_ => 0, _ => 0);

    /// <summary>What all buildings give together, as research and leader have raised it.</summary>
    public Func<string, float> Buildings { get; init; } = _ => 0;

    public float ConstructionTime => 100 / (100 + Research(Tech.ConstructionSpeed) + Leader(HeroSkill.ConstructionSpeed));

    public float Production(string resource) =>
        1 + (LeaderProduction(resource) + Leader(HeroSkill.ResourceProduction)
            + Research(resource + Tech.ProductionSuffix)) / 100;

    /// <summary>A statistic of one building level, from its value in the tables.</summary>
    public float Adjust(string building, string statistic, float value) => (building, statistic) switch
    {
        (BuildingId.Wall, BuildingStat.WallHealth) =>
            MathF.Ceiling(Numbers.Raise(value + Research(Tech.WallStrength), Research(Tech.WallDurability))),
        (BuildingId.Wall, BuildingStat.WallRepair) => Numbers.Raise(value, Research(Tech.WallRepair)),
        (BuildingId.Vault, _) when statistic.StartsWith(BuildingStat.VaultPrefix) =>
            Numbers.Raise(value, Research(Tech.VaultCapacity)),
        (_, BuildingStat.TroopTrainCapacity) =>
            Numbers.Raise(value, Research(Tech.TroopTrainCapacity) + Leader(HeroSkill.TroopTrainCapacity)),
        _ when statistic.StartsWith(BuildingStat.ProductionPrefix) =>
            value * Production(statistic[BuildingStat.ProductionPrefix.Length..]),
        _ => value,
    };

    float LeaderProduction(string resource) =>
        GameConstants.ResourceIds.Contains(resource) ? Leader($"battle_skill_{resource}_prod") : 0;
}
