using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Store;
using Ostrevalde.Game.Town;
using static Ostrevalde.Rules.Wire.GameConstants.Store;

namespace Ostrevalde.Game.Tests.Store;

/// <summary>Offers that end, and cards and ladders that go on giving.</summary>
public class OfferTests : GameTest
{
    readonly List<string> told = [];

    public OfferTests()
    {
        SampleBag.Fill();
        Server.Answer(ServerMethods.Inventory.StoreLoadOfferStatus, 200, new LimitedOfferResponse());
        Server.Answer(ServerMethods.Inventory.StoreLoadStatus, 200, new StoreStatusResponse());
        LogIn(new() { _id = "me", name = "Ann", race = "elf" });
        StepUntil("the shop is loaded", () => !RequestQueue.HasAnyQueuedRequests);
        Follow(MonthlyOfferKeeper.ExpiredEvent, type => told.Add($"{type} ended"));
    }

    static StoreManager Store => StoreManager.Instance;
    static MonthlyOfferKeeper Card => Store.MonthlyOfferNormal;
    static string Offered => string.Join(' ',
        StoreManager.GetIAPs().Where(iap => Store.GetOfferStatus(iap.id).available).Select(iap => iap.id));
    static long Owned(string id) => InventoryManager.Instance.GetItemQuantity(id);

    /// <summary>Hours from now, and what is seen when the next reset has passed.</summary>
    [Theory]
    [InlineData(120, 1, true, "claimable", "")]
    [InlineData(120, -70, true, "claimable", "")]
    [InlineData(11, 1, true, "none", "Normal ended")]
    [InlineData(11, 1, false, "claimable", "")]
    [InlineData(-1, 1, true, "none", "")]
    [InlineData(-1, 1, false, "claimable", "")]
    [InlineData(1, -30, true, "claimable", "")]
    [InlineData(22, -12, true, "claimable", "")]
    public void A_card_begins_each_day_anew_and_waits_for_its_last_claim(
        int end, int reset, bool isClaimed, string then, string news)
    {
        Card.SetData(new(GameTime.UtcNow.AddHours(end), default, GameTime.UtcNow.AddHours(reset), isClaimed));
        Pass(Math.Max(0, reset) * 3600 + 0.5);
        Pass(0.6);
        var now = Card.CanClaim ? "claimable" : Card.HasCard ? "claimed" : "none";
        Assert.Equal((then, news), (now, string.Join(',', told)));
    }

    [Fact]
    public void A_claim_fills_the_bag_and_the_last_one_ends_the_card()
    {
        ItemStack[] rewards = [];
        Follow(MonthlyOfferKeeper.ClaimedEvent, (_, items) => rewards = items);
        Server.Answer(ServerMethods.Inventory.StoreClaimMonthlyNormal, 200, new PurchaseResponse
        {
            items = [new("speedup_1m", 2), new("unheard_of", 1), new(GameConstants.HardCurrencyId, 50)],
            resources = new() { ["wood"] = 2.9 },
            giftId = "gift_rare",
        });
        var wood = Owned("wood");
        Card.SetData(new(GameTime.UtcNow.AddHours(-1), default, GameTime.UtcNow.AddHours(1)));
        Card.ClaimReward();
        StepUntil("it is claimed", () => !Card.HasCard);
        Assert.Equal("hard_currency x50, speedup_1m x2, wood x2, gift_rare x1", string.Join(", ", rewards.AsEnumerable()));
        Assert.Equal((50, wood + 2), (Owned(GameConstants.HardCurrencyId), Owned("wood")));
        Assert.Equal(["Normal ended"], told);
        Card.ClaimReward();
        Assert.Equal(1, Server.Count(ServerMethods.Inventory.StoreClaimMonthlyNormal));
    }

    /// <summary>Level 1 of the ladder needs a castle of level 5, level 2 one of level 10.</summary>
    [Theory]
    [InlineData(null, 3, false, 0)]
    [InlineData(1, 3, true, 0.6f)]
    [InlineData(1, 5, true, 1)]
    [InlineData(2, 7, true, 0.4f)]
    [InlineData(3, 10, false, 0)]
    public void The_ladder_counts_from_one_step_to_the_next(int? next, int castle, bool hasNext, float progress)
    {
        ContentHandler.Instance.storeContent.growthOfferLevels =
            [new(1, "castle", 5, new("hard_currency", 100), ""), new(2, "castle", 10, new("hard_currency", 200), "")];
        SampleTown.Build("elf", castle, 1);
        Store.GrowthOffer.SetNextLevel(next);
        var status = Store.GrowthOffer.GetStatus();
        Assert.Equal((next is not null, hasNext, progress), (status.isActive, status.hasNextLevel, status.progress));
    }

    [Fact]
    public void Offers_end_and_baskets_are_for_their_own_people()
    {
        ContentHandler.Instance.storeContent.iaps =
        [
            new() { id = "deal", iapType = TypeHeroPack }, new() { id = "other", iapType = TypeHeroPack },
            new() { id = "elves", iapType = TypeStarter, reqRace = "elf" },
            new() { id = "orcs", iapType = TypeStarter, reqRace = "orc" },
            new() { id = "stones", iapType = TypeHard },
        ];
        var end = GameTime.UtcNow.AddSeconds(90);
        Store.SetLimitedOffers(new("B", end.AddDays(1), end, ["deal"]));
        Assert.Equal(("deal elves stones", end), (Offered, Store.GetOfferStatus("deal").expireDate));
        Pass(90);
        Assert.False(Store.LimitedOfferStatusDirty);
        Pass(1.1);
        Assert.True(Store.LimitedOfferStatusDirty);

        Store.SetLimitedOffers(new("A"));
        Assert.Equal("elves stones", Offered);
        Assert.Equal(new StoreManager.GroupStatus("B"), Store.LimitedOfferGroupStatus);
    }
}
