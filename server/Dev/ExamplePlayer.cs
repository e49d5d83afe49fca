using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Heroes;
using Ostrevalde.Server.Town;

namespace Ostrevalde.Server.Dev;

/// <summary>Somebody who has played for weeks, so that every window has something to show.</summary>
static class ExamplePlayer
{
    const int CastleLevel = 9;

    public static Player Create(Step step, string name)
    {
        var player = NewPlayer.Join(step, name, "dwarf");
        player.GainExperience(step, 20_000);
        player.Profile.Statistics["defeatedUnits"] = 12_345;
        player.Research.Unlocked = ResearchTables.Levels.Where(level => level.AcademyLevel < CastleLevel).GroupBy(level => level.Id).ToDictionary(levels => levels.Key, levels => levels.Max(level => level.Level));
        player.Heroes.Heroes = [.. HeroTables.Heroes.Select((hero, index) => new Hero { Id = $"h{index}", Kind = hero.Id, Level = 2 * index + 1, Rank = 1 + index % 4, Grade = HeroTables.Grades[index % 5] })];
        player.Heroes.Leader = "h6";
        player.Army.Troops = UnitTables.Troops.ToDictionary(troop => troop.Id, troop => 900 / troop.Tier);
        foreach (var item in Tables.Rows<ItemData>("list_items").Where(item => item.visible_backpack)) player.Backpack[item.item_id] = 7;
        player.Backpack["hard_currency"] = 12_000;
        Build(step, player);
        return player;
    }

    static void Build(Step step, Player player)
    {
        var town = player.Town;
        foreach (var type in BuildingTables.Levels.Where(level => level.Level == 1 && level.Overall.buildable).Select(level => level.Type))
            while (town.Count(type) < BuildingFigures.AllowedCopies(type, CastleLevel)) Place(town, type);
        foreach (var building in town.Buildings) building.Level = building.Type == "castle" ? CastleLevel : CastleLevel - 1;
        foreach (var resource in Ids.Resources) town.Stocks[resource] = 900_000;

        town.LastSiege = step.Now.AddHours(-1);
        town.WallHitPoints = 5_000;
        TownEvents.Start(step, player, town.Buildings.Find(building => building.Type == "wall")!, Building.Upgrade, 4 * 3600);
    }

    static void Place(Holding town, string type)
    {
        var place = (from y in Enumerable.Range(0, Holding.Edge) from x in Enumerable.Range(0, Holding.Edge) where town.IsFree(x, y, 5) select (x, y)).First();
        town.Add(type, place.x, place.y);
    }
}
