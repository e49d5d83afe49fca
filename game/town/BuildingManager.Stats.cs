using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Rules;
using Buildings = Ostrevalde.Rules.Buildings;

namespace Ostrevalde.Game.Town;

/// <summary>What all buildings give together, raised by research and the leading hero.</summary>
partial class BuildingManager
{
    readonly Dictionary<string, int> maxBuildingQuantities = [];
    Dictionary<string, float> buildingExtraStats = [];
    float constructionTimeMult = 1;

    /// <summary>All that makes the player's figures better than those of the tables.</summary>
    public static Bonuses Bonuses => new(ResearchManager.Instance.GetEffectValue, HeroManager.Instance.GetLeaderSkillEffect)
    {
        Buildings = statId => Instance.GetTotalBuildingStat(statId, 0),
    };

    public float GetTotalBuildingStat(string statId, int defaultValue) =>
        buildingExtraStats.GetValueOrDefault(statId, defaultValue);
    public Dictionary<string, float> GetTotalBuildingStats() => buildingExtraStats;
    public float GetResourceProductionMultiplier(string resourceId) => Bonuses.Production(resourceId);
    public int GetMaxBuildingCount(string id) => maxBuildingQuantities.GetValueOrDefault(id, 1);
    public int GetMaxPotentialBuildingCount(string id) => contentHandler.GetBuildingContentGroup(id)?.maxPotentialCount ?? 1;

    /// <summary>The next castle level that allows more copies, and how many.</summary>
    public (int castleLvl, int count) GetMaxBuildingCountInfo(string id)
    {
        if (contentHandler.GetBuildingContentGroup(id) is not { } group) return (1, 1);
        var next = group.maxCountInfos.Find(step => step.castleLvl > GetHighestBuildingLevel(BuildingId.Castle));
        return next is null ? (GetBuildingMaxLevel(BuildingId.Castle), GetMaxBuildingCount(id))
            : (next.castleLvl, next.maxCount);
    }

    public void RefreshExtraStats()
    {
        // Until now the masons have worked as fast as before.
        CountWallRepair();
        var stats = buildings.Where(building => building.currentOperationType != BuildingOperationType.Construct)
            .SelectMany(building => GetBuildingContent(building.id, building.level)?.extraStats ?? []);
        buildingExtraStats = Buildings.Sum(stats.Select(stat => KeyValuePair.Create(stat.name, stat.val)));
        RefreshMaxQuantities();
        StatsChangedEvent.Invoke();
    }

    /// <summary>Writes the raised values into the content itself, so that the windows show them for every level.</summary>
    public void RefreshStatAdjustments()
    {
        var bonuses = Bonuses;
        constructionTimeMult = bonuses.ConstructionTime;
        foreach (var content in contentHandler.buildingGroups.SelectMany(group => group.levels))
            foreach (var stat in content.extraStats)
                stat.val = bonuses.Adjust(content.buildingId, stat.name, stat.baseVal);
        RefreshExtraStats();
    }

    void RefreshMaxQuantities()
    {
        maxBuildingQuantities.Clear();
        var castle = GetHighestBuildingLevel(BuildingId.Castle);
        foreach (var group in contentHandler.buildingGroups.Where(group => group.maxPotentialCount >= 2))
            maxBuildingQuantities[group.id] =
                Buildings.AllowedCopies(group.maxCountInfos.Select(step => (step.maxCount, step.castleLvl)), castle,
                    group.maxPotentialCount);
    }
}
