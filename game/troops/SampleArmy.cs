using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Troops;

/// <summary>Troops and traps for scenes and tests: they need no server.</summary>
public static class SampleArmy
{
    static readonly (UnitSubType Kind, string Branch)[] branches =
        [(UnitSubType.Infantry, "inf"), (UnitSubType.Archer, "rng"), (UnitSubType.Cavalry, "cav"),
            (UnitSubType.Siege, "sge")];

    static readonly int[] tiers = [1, 2, 3, 4];

    /// <summary>What units there are. Goes before the bag, which tells the managers about it.</summary>
    public static void Describe()
    {
        var content = ContentHandler.Instance.unitContent;
        content.availableTiers = tiers;
        content.troopUnitsContent = [
            .. tiers.SelectMany(tier =>
                branches.Select(branch =>
                    Unit($"u_{branch.Branch}_{tier}", UnitType.Troop, branch.Kind, tier,
                        ["food", "wood", "stone", "ore"])))];
        content.trapUnitsContent = [
            .. tiers.SelectMany(tier =>
                branches.Take(3)
                    .Select(branch =>
                        Unit($"t_a{branch.Branch}_{tier}", UnitType.Trap, branch.Kind, tier,
                            ["wood", "stone", "ore"])))];
        _ = UnitManager.Instance;
    }

    /// <param name="owned">Of each kind of the first tier; higher tiers are rarer.</param>
    public static void Own(int owned, int wounded = 0) =>
        UnitManager.Instance.TutorialSetState(Count(owned), Count(wounded));

    static List<UnitStack> Count(int ofFirstTier)
    {
        var content = ContentHandler.Instance.unitContent;
        return [.. content.troopUnitsContent.Concat(content.trapUnitsContent)
            .Select(unit => new UnitStack(unit.Id, ofFirstTier / (unit.Tier * unit.Tier)))
            .Where(stack => stack.quantity > 0)];
    }

    static UnitContent Unit(string id, UnitType type, UnitSubType kind, int tier, string[] costs) => new()
    {
        Id = id, Type = type, SubType = kind, Tier = tier, attack = 10 * tier, defense = 12 * tier, health = 40 * tier,
        capacity = 20, might = 1 << tier, upkeep = 1, speed = 3,
        BuildTime = 3 << tier, HealTime = 1 << tier,
        BuildCosts = [.. costs.Select((resource, index) => new ItemPile(resource, 20 * tier * (index + 1)))],
        HealCosts = [.. costs.Select((resource, index) => new ItemPile(resource, 8 * tier * (index + 1)))],
        simplifiedStats =
        [
            new(UnitStat.Attack, Share(4 + tier + (int)kind)), new(UnitStat.Defense, Share(9 - (int)kind)),
            new(UnitStat.Health, Share(5 + tier)),
            new(UnitStat.Capacity, 0.7f), new(UnitStat.Speed, Share(4 + 2 * (int)kind)),
            new(UnitStat.Upkeep, Share(2 + 2 * tier)),
        ],
    };

    static float Share(int tenths) => Math.Min(tenths, 10) / 10f;
}
