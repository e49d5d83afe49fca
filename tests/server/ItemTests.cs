using System.Text.Json.Nodes;
using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Items;

namespace Ostrevalde.Server.Tests;

public class ItemTests
{
    static JsonNode? Find(JsonNode list, string key, string id) =>
        list.AsArray().FirstOrDefault(entry => entry![key]!.ToString() == id);

    static object Some(string item, long amount) => new { item_id = item, amount };

    [Fact]
    public async Task A_pack_fills_the_store_also_beyond_its_room()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var answer = await anna.Ask("POST /backpack/use", Some("pack_food_1", 2));
        Assert.Equal(2000, (long)Find(answer["items"]!, "item_id", "food")!["amount"]!);
        Assert.InRange(await anna.Stock("food"), 11_999, 12_001);
        Assert.Equal(0, await anna.Owned("pack_food_1"));
        Assert.Equal("InvalidRequest: not enough pack_food_1",
            await anna.Refused("POST /backpack/use", Some("pack_food_1", 1)));

        await anna.Ask("POST /shop/premium/buy-and-use", Some("pack_food_3", 1));
        Assert.True(await anna.Stock("food") > 111_000);
        Assert.Equal((0, 260), (await anna.Owned("pack_food_3"), await anna.Owned("hard_currency")));
    }

    [Fact]
    public async Task A_shield_replaces_the_one_that_is_up()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var shield = (await anna.Ask("POST /backpack/use", Some("shield_8h", 1)))["buffs"]!.AsArray().Single()!;
        Assert.Equal(8 * 3600 * 1000, (long)shield["finishTimestamp"]! - (long)shield["startTimestamp"]!);
        var running = (await anna.Ask("GET /user"))["activeBuffs"]!.AsArray().Single()!;
        Assert.Equal(shield.ToJsonString(), running.ToJsonString());
    }

    [Fact]
    public async Task Chests_and_provisions_give_what_is_in_them()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var before = await anna.Ask("GET /user");
        var found = (await anna.Ask("POST /shop/premium/buy-and-use", Some("chest_oak", 20)))["items"]!.AsArray();
        Assert.InRange(found.Sum(stack => (int)stack!["amount"]!), 20, 60);
        foreach (var stack in found)
        {
            var item = stack!["item_id"]!.ToString();
            var had = (long?)Find(before["backpack"]!, "item_id", item)?["amount"] ?? 0;
            Assert.Equal(had + (long)stack["amount"]!, await anna.Owned(item));
        }
        await anna.Ask("POST /backpack/use", Some("energy_20", 1));
        Assert.Equal((float)before["energy"]! + 20, (float)(await anna.Ask("GET /user"))["energy"]!, 0.5f);
    }

    /// <summary>Some have requests of their own, because the player must say more: a name, a place, who is to hear a tale.
    /// </summary>
    [Fact]
    public async Task Whatever_can_be_used_gives_or_starts_something_that_there_is()
    {
        string[] others = ["exp_flask_1", "exp_flask_2", "exp_flask_3", "relocator_random", "name_changer",
            "guild_name_changer", "guild_tag_changer"];
        await using var server = await TestServer.Start();
        await server.Join();
        var items = Tables.Rows<ItemData>("list_items").ToArray();
        string[] known = [.. items.Select(item => item.item_id), "energy", "stamina"];
        foreach (var item in items.Where(item => item.usable_backpack && !others.Contains(item.item_id)))
        {
            var amount = item.use_limit > 0 ? item.use_limit : 1000;
            var used = await server.Look(step => ItemUse.Apply(step, step.Named("Anna"), new(item.item_id, amount)));
            Assert.True(used.items.Length + used.buffs.Length > 0, item.item_id);
            Assert.Empty(used.items.Select(given => given.item_id).Except(known));
        }
    }

    [Fact]
    public async Task No_moment_decides_what_a_chest_holds()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await server.Give("Anna", "chest_oak", 20);
        var found = new List<string>();
        for (var i = 0; i < 20; i++) found.Add((await anna.Ask("POST /backpack/use", Some("chest_oak", 1))).ToJsonString());
        Assert.True(found.Distinct().Count() > 1);
    }

    [Fact]
    public async Task Guild_coins_buy_in_the_guild_shop_only()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("POST /shop/guild/buy", Some("speedup_10m", 1));
        Assert.Equal((20, 4), (await anna.Owned("guild_coins"), await anna.Owned("speedup_10m")));
        Assert.Equal("InvalidRequest: not enough guild_coins",
            await anna.Refused("POST /shop/guild/buy", Some("speedup_10m", 1)));
    }

    /// <summary>And nothing is taken for what doesn't work.</summary>
    [Theory]
    [InlineData("/backpack/use", "speedup_1m", 1, "item")]
    [InlineData("/backpack/use", "exp_flask_1", 1, "not used like this")]
    [InlineData("/backpack/use", "name_changer", 1, "not used like this")]
    [InlineData("/backpack/use", "hard_currency", 1, "item")]
    [InlineData("/backpack/use", "pack_food_1", -1, "amount")]
    [InlineData("/backpack/use", "nonsense", 1, "not enough nonsense")]
    [InlineData("/shop/premium/buy-and-use", "shield_8h", 2, "too many at once")]
    [InlineData("/shop/premium/buy-and-use", "relocator_random", 1, "not used like this")]
    [InlineData("/shop/premium/buy", "speedup_1m", 100, "offer")]
    [InlineData("/shop/guild/buy", "pack_food_1", 1, "offer")]
    public async Task Some_things_cannot_be_bought_or_used(string path, string item, long amount, string why)
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var before = (await anna.Ask("GET /user"))["backpack"]!.ToJsonString();
        Assert.Equal("InvalidRequest: " + why, await anna.Refused("POST " + path, Some(item, amount)));
        Assert.Equal(before, (await anna.Ask("GET /user"))["backpack"]!.ToJsonString());
    }
}
