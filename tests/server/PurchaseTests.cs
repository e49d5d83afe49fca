using System.Text.Json.Nodes;

namespace Ostrevalde.Server.Tests;

/// <summary>Purchases with real money, and the offers that go on giving.</summary>
public class PurchaseTests
{
    const double Day = 86400;

    static object Receipt(string purchase, string bundle) =>
        new { receipt = new { purchase, product = "ostrevalde." + bundle } };

    static Task<JsonNode> Buy(TestClient player, string bundle, string? purchase = null) =>
        player.Ask("POST /purchase/finalize", Receipt(purchase ?? "receipt of " + bundle, bundle));

    static Task Skip(TestClient player, double seconds) =>
        player.Ask("POST /debug/shop/time-change", new { timeChange = (long)(seconds * 1000) });

    [Fact]
    public async Task A_receipt_is_redeemed_once_whatever_happens_on_the_way()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var answer = await anna.Ask("POST /purchase/finalize", Receipt("r1", "hard_2"), retry: 7);
        Assert.Equal(600, (long)answer["items"]![0]!["amount"]!);

        // The answer got lost: asked again within the minute, by the same program and by one that was started anew.
        var repeated = await anna.Ask("POST /purchase/finalize", Receipt("r1", "hard_2"), retry: 7);
        Assert.Equal(answer.ToJsonString(), repeated.ToJsonString());
        Assert.StartsWith("AlreadyAwarded", await anna.Refused("POST /purchase/finalize", Receipt("r1", "hard_2")));

        await using var after = await server.AfterCrash();
        var again = after.Returning(anna);
        Assert.StartsWith("AlreadyAwarded", await again.Refused("POST /purchase/finalize", Receipt("r1", "hard_2")));
        var berta = await after.Join("Berta");
        Assert.StartsWith("AlreadyAwarded", await berta.Refused("POST /purchase/finalize", Receipt("r1", "hard_2")));
        Assert.Equal(1100, await again.Owned("hard_currency"));
        await Buy(again, "hard_2", "r2");
        Assert.Equal(1700, await again.Owned("hard_currency"));
    }

    [Theory]
    [InlineData("hard_9", "PurchaseInvalid: product")]
    [InlineData("growth", "AlreadyAwarded: sold once")]
    public async Task Some_receipts_are_worth_nothing(string bundle, string why)
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await Buy(anna, "growth");
        Assert.Equal(why, await anna.Refused("POST /purchase/finalize", Receipt("r1", bundle)));
        Assert.Equal(700, await anna.Owned("hard_currency"));
    }

    [Fact]
    public async Task The_guild_gets_a_gift_when_somebody_buys()
    {
        await using var server = await TestServer.Start();
        var (anna, berta) = (await server.Join(), await server.Join("Berta"));
        async Task<int> Gifts(TestClient player) => (await player.Ask("GET /user"))["guildGifts"]!.AsArray().Count;
        var (own, others) = (await Gifts(anna), await Gifts(berta));
        Assert.Equal("gift_rare", (await Buy(anna, "pack_builder"))["giftId"]!.ToString());
        Assert.Equal((own, others + 1), (await Gifts(anna), await Gifts(berta)));
    }

    [Fact]
    public async Task A_card_is_claimed_on_thirty_days_and_the_last_one_waits()
    {
        await using var server = await TestServer.Start(quiet: true);
        var anna = await server.Join();
        Assert.Equal("InvalidRequest: no card", await anna.Refused("POST /shop/claim/monthly/normal"));
        await Buy(anna, "monthly_normal");
        for (var day = 1; day < 30; day++)
        {
            await anna.Ask("POST /shop/claim/monthly/normal");
            Assert.StartsWith("AlreadyAwarded", await anna.Refused("POST /shop/claim/monthly/normal"));
            Assert.True((bool)(await anna.Ask("GET /shop"))["monthly_normal"]!["claimedToday"]!);
            await Skip(anna, Day);
        }
        await Skip(anna, 9 * Day);
        Assert.False((bool)(await anna.Ask("GET /shop"))["monthly_normal"]!["claimedToday"]!);
        await anna.Ask("POST /shop/claim/monthly/normal");
        Assert.Null((await anna.Ask("GET /shop"))["monthly_normal"]);
        Assert.Equal("InvalidRequest: no card", await anna.Refused("POST /shop/claim/monthly/normal"));
        Assert.Equal(500 + 30 * 60, await anna.Owned("hard_currency"));
    }

    /// <param name="hours">After the first card was bought: on its last day, or when that has waited.</param>
    [Theory]
    [InlineData(29 * 24)]
    [InlineData(29 * 24 + 21)]
    [InlineData(35 * 24)]
    public async Task A_card_that_is_bought_on_the_day_of_the_last_claim_gives_on_thirty_other_days(int hours)
    {
        await using var server = await TestServer.Start(quiet: true);
        var anna = await server.Join();
        await Buy(anna, "monthly_normal");
        await Skip(anna, hours * 3600);
        await anna.Ask("POST /shop/claim/monthly/normal");
        await Buy(anna, "monthly_normal", "second");
        var days = 0;
        for (var day = 1; day < 40; day++)
        {
            await Skip(anna, Day);
            if ((await anna.Send("POST /shop/claim/monthly/normal")).IsSuccessStatusCode) days++;
        }
        Assert.Equal(30, days);
    }

    [Fact]
    public async Task The_castle_fund_pays_back_step_by_step()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        Assert.Equal("InvalidRequest: no step", await anna.Refused("POST /shop/claim/growth"));
        await Buy(anna, "growth");
        Assert.Equal("InvalidRequest: building too low", await anna.Refused("POST /shop/claim/growth"));
        await server.Change("Anna", player => Living.Career.Lead(player, 4));
        Assert.Equal(1, (int)(await anna.Ask("GET /shop"))["growth_offer"]!);
        Assert.Equal(100, (int)(await anna.Ask("POST /shop/claim/growth"))["amount"]!);
        Assert.Equal(150, (int)(await anna.Ask("POST /shop/claim/growth"))["amount"]!);
        Assert.Equal("InvalidRequest: building too low", await anna.Refused("POST /shop/claim/growth"));
        Assert.Equal(3, (int)(await anna.Ask("GET /shop"))["growth_offer"]!);
    }

    [Fact]
    public async Task Heroes_take_turns_and_are_hired_once_a_turn()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        async Task<string[]> Offers(string group)
        {
            var answer = await anna.Ask("POST /shop/set/offer/group", new { group });
            return [.. answer["heroOffers"]!.AsArray().Select(id => id!.ToString())];
        }

        var first = (await Offers("A")).Single();
        Assert.NotEqual(first, (await Offers("B")).Single());
        Assert.NotEqual(first, (await Offers("unheard of")).Single());
        await Offers("A");
        await Buy(anna, first);
        Assert.Empty(await Offers("A"));
        var end = DateTime.UnixEpoch.AddMilliseconds((long)(await anna.Ask("GET /shop"))["heroOfferResetTs"]!);
        await Skip(anna, (end - server.Now).TotalSeconds);
        Assert.NotEqual(first, (await Offers("A")).Single());
        await Skip(anna, 2 * Day);
        Assert.Equal(first, (await Offers("A")).Single());
    }
}
