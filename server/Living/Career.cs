using Ostrevalde.Server.Content;
using Ostrevalde.Server.Town;

namespace Ostrevalde.Server.Living;

/// <summary>What somebody has built, learned and trained who has played until his castle has a certain level.</summary>
static class Career
{
    public static void Lead(Player player, int castleLevel)
    {
        Learn(player, castleLevel);
        player.Army.Troops.Home = Army(castleLevel);
        Build(player.Town, castleLevel);
    }

    public static void Learn(Player player, int castleLevel) =>
        player.Research.Unlocked = ResearchTables.Levels.Where(level => level.AcademyLevel < Math.Max(castleLevel, 2))
            .GroupBy(level => level.Id).ToDictionary(levels => levels.Key, levels => levels.Max(level => level.Level));

    public static Dictionary<string, int> Army(int castleLevel) =>
        UnitTables.Troops.Where(troop => troop.Tier <= 1 + castleLevel / 3)
        .ToDictionary(troop => troop.Id, troop => 100 * castleLevel / troop.Tier);

    static void Build(Holding town, int castleLevel)
    {
        foreach (var type in BuildingTables.Levels.Where(level => level.Level == 1 && level.Overall.buildable)
            .Select(level => level.Type))
            while (town.Count(type) < BuildingFigures.AllowedCopies(type, castleLevel)) Place(town, type);
        foreach (var building in town.Buildings)
        {
            building.Rest();
            building.Level = building.Type == BuildingId.Castle ? castleLevel : Math.Max(1, castleLevel - 1);
        }
        town.WallHitPoints = town.Statistics(Bonuses.None)[BuildingStat.WallHealth];
    }

    static void Place(Holding town, string type)
    {
        const int size = 5;
        for (var place = 0; ; place++)
        {
            var (x, y) = (place * size % Holding.Edge, place * size / Holding.Edge * size);
            if (!town.IsFree(x, y, size)) continue;
            town.Add(type, x, y);
            return;
        }
    }
}
