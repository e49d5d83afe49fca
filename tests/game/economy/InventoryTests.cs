using System.Text.Json;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Tests.Content;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tests.Economy;

public class InventoryTests : ContentTest
{
    static GameResourceManager Resources => GameResourceManager.Instance;
    static BackpackManager Backpack => BackpackManager.Instance;
    static InventoryManager Inventory => InventoryManager.Instance;
    static BuffManager Buffs => BuffManager.Instance;

    public InventoryTests()
    {
        _ = Resources;
        _ = Backpack;
        _ = Inventory;
        _ = Buffs;
        _ = BuildingManager.Instance;
        _ = TimeSkipManager.Instance;
        Refresh();
        BuildingManager.Instance.TutorialSetTownState([new() { id = "farm", level = 1, instanceId = "f" }]);
    }

    static string Json(object payload) => JsonSerializer.Serialize(payload, JsonUtils.Options);

    [Theory]
    [InlineData(1000, 3600, 0, 4000)]
    [InlineData(25990, 3600, 0, 26000)]
    [InlineData(30000, 3600, 0, 30000)]
    [InlineData(30000, 3600, 6000, 27000)]
    [InlineData(10, 3600, 6000, 0)]
    public void Stockpiles_grow_to_their_capacity_and_shrink_to_nothing(double before, double seconds,
        long upkeep, long after)
    {
        Resources.Set("food", before);
        Resources.SetUpkeep("food", upkeep);
        for (var minute = 0; minute < 60; minute++) World.Step(seconds / 60);
        Assert.InRange(Resources.GetExact("food"), after - 0.5, after + 0.5);
    }

    [Fact]
    public void Rewards_overflow_and_refills_do_not()
    {
        var told = 0;
        Follow(GameResourceManager.ChangedEvent, () => told++);
        Resources.Set("wood", 19_999);
        Resources.Add("wood", 5, allowOverflow: false);
        Assert.Equal((20_000, 3), (Resources.Get("wood"), told));
        Inventory.AddItem("wood", 5);
        Inventory.RemoveItem("wood", -5);
        Assert.Equal(20_005, Inventory.GetItemQuantity("wood"));
        Inventory.RemoveItem("wood", 30_000);
        Assert.Equal(0, Inventory.GetItemQuantity("wood"));
        Assert.False(Inventory.HasItems([new("golden_hammer", 0), new("wood", 1)]));
        Assert.True(Inventory.HasItem("nobody_knows_it", 0));
    }

    [Fact]
    public void The_backpack_follows_the_players_record_and_tells_once_a_frame()
    {
        var told = 0;
        Follow(BackpackManager.ChangedEvent, () => told++);
        LogIn(new()
        {
            _id = "me",
            backpack = [new("golden_hammer", 3.9), new("war_tome", 0.5), new("pebble", 2)],
        });
        Assert.Equal(["golden_hammer"], Backpack.GetContainedIds());
        Assert.Equal(["pebble"], Backpack.GetContainedInvalidIds());
        told = 0;
        Inventory.AddItems([new("war_tome", 2), new("war_tome", 1), new("golden_hammer", -5)]);
        World.Step(0.01);
        Assert.Equal((1, 3, 0), (told, Inventory.GetItemQuantity("war_tome"), Inventory.GetItemQuantity("golden_hammer")));
    }

    [Fact]
    public void Buffs_end_by_themselves_and_the_first_decides_an_effect()
    {
        DateTime In(double hours) => World.UtcNow.AddHours(hours);
        LogIn(new()
        {
            _id = "me",
            activeBuffs =
            [
                new("shield", In(-1), In(1)),
                new("boost_valor", In(-3), In(-0.1)),
                new("boost_hunt", In(-1), In(2)),
            ],
            relocatorStarterExpiration = In(72),
        });
        Assert.Equal(["shield", "boost_hunt", "starter_relocator"], Buffs.GetActiveBuffs().Select(buff => buff.id));
        Assert.Equal((25, 0, true),
            (Buffs.GetActiveEffectValue("monster_hunter"), Buffs.GetActiveEffectValue("army_atk"),
                Buffs.IsBuffGroupActive("shield")));
        for (var minute = 0; minute < 61; minute++) World.Step(60);
        Assert.False(Buffs.IsBuffActive("shield"));
        Assert.True(Buffs.IsBuffActive("boost_hunt"));
    }

    [Fact]
    public void The_settlers_wind_leaves_the_bag_with_its_time()
    {
        const string wind = GameConstants.ItemRelocatorStarterId;
        LogIn(new() { _id = "me", backpack = [new(wind, 1)], relocatorStarterExpiration = World.UtcNow.AddMinutes(5) });
        Assert.Equal(1, Backpack.GetQuantity(wind));
        Server.Answer(ServerMethods.User.Get, 200, new UserOwn { _id = "me" });
        StepUntil("it is gone", () => Backpack.GetQuantity(wind) == 0, within: 400);
    }

    [Theory]
    [InlineData(5000, "speedup_60m 1, speedup_research_30m 2, speedup_10m 1", "speedup_research_30m 1, speedup_60m 1")]
    [InlineData(300, "speedup_1m 5, speedup_60m 1", "speedup_1m 5")]
    [InlineData(400, "speedup_1m 5, speedup_10m 1", "speedup_10m 1")]
    [InlineData(9999, "speedup_1m 5, speedup_build_30m 9", "speedup_1m 5")]
    [InlineData(0, "speedup_1m 5", "")]
    public void Owned_speed_ups_cover_a_time_without_much_waste(int seconds, string owned, string used)
    {
        foreach (var item in owned.Split(", ").Select(item => item.Split(' '))) Backpack.Add(item[0], long.Parse(item[1]));
        var chosen = TimeSkipManager.Instance.GetAutoUseItems(TimeSkipTarget.Research, seconds);
        Assert.Equal(used.Split(", ", StringSplitOptions.RemoveEmptyEntries).Order(),
            chosen.Select(stack => $"{stack.id} {stack.quantity}").Order());
    }

    [Fact]
    public void Time_and_goods_have_a_premium_price()
    {
        var skips = TimeSkipManager.Instance;
        Assert.Equal((1, 2, 70, 420),
            (skips.GetHardSkipCost(null, 0), skips.GetHardSkipCost([], 60), skips.GetHardSkipCost(null, 3600),
                skips.GetHardSkipCost(null, 28800)));
        Assert.Equal(4 + 150, skips.GetHardSkipCost([new("wood", 1000), new("golden_hammer", 1), new("pebble", 5)], 0));
        Assert.Equal("""{"useHard":true}""", Json(TimeSkipManager.GetShortenRequestPayload([new("hard_currency", 25)])));
        Assert.Equal("""{"speedup":{"item_id":"a","amount":2},"speedups":[{"item_id":"b","amount":1}]}""",
            Json(TimeSkipManager.GetShortenRequestPayload([new("a", 2), new("b", 1)])));
    }
}
