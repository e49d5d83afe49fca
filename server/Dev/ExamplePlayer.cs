using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Heroes;
using Ostrevalde.Server.Living;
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
        Career.Lead(player, CastleLevel);
        player.Heroes.Heroes = [.. HeroTables.Heroes.Select((hero, index) => new Hero { Id = $"h{index}", Kind = hero.Id, Level = 2 * index + 1, Rank = 1 + index % 4, Grade = HeroTables.Grades[index % 5] })];
        player.Heroes.Leader = "h6";
        foreach (var item in Tables.Rows<ItemData>("list_items").Where(item => item.visible_backpack)) player.Backpack[item.item_id] = 7;
        player.Backpack["hard_currency"] = 12_000;
        foreach (var resource in Ids.Resources) player.Town.Stocks[resource] = 900_000;

        player.Town.LastSiege = step.Now.AddHours(-1);
        player.Town.WallHitPoints = 5_000;
        TownEvents.Start(step, player, player.Town.Buildings.Find(building => building.Type == "wall")!, Building.Upgrade, 4 * 3600);
        return player;
    }
}
