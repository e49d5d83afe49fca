using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Town;
using static Ostrevalde.Rules.Wire.GameConstants.Store;

namespace Ostrevalde.Game.Store;

/// <summary>The shop's pages, before and after something was bought.</summary>
sealed class ShopScenes : ISceneFile
{
    static readonly string[] packs = ["pack_food_2", "pack_wood_2", "pack_stone_2", "pack_ore_2", "pack_gold_2"];

    static StoreManager Store => StoreManager.Instance;

    public void Add()
    {
        Scenes.Add("shop", () => Open(null));
        Scenes.Add("shop, hero", () => Open("hero_deal_1"));
        Scenes.Add("shop, moonstones", () => Open(TypeHard));
        Scenes.Add("shop, crates", () => Open(TypeSpecialPack));
        Scenes.Add("shop, cards", () => Open(TypeMonthlyOffer));
        Scenes.Add("shop, fund", () => Open(TypeGrowth));
        Scenes.Add("shop, fund bought", () =>
        {
            Open(TypeGrowth);
            Store.GrowthOffer.SetNextLevel(4);
        });
        Scenes.Add("shop, card bought", () =>
        {
            Open(TypeMonthlyOffer);
            Store.MonthlyOfferPremium.SetData(new(GameTime.UtcNow.AddDays(12), nextReset: GameTime.UtcNow.AddHours(7)));
        });
        Scenes.Add("shop, card of the day", () =>
        {
            Open(TypeMonthlyOffer);
            var card = new MonthlyDetailsWindow.Data(StoreManager.GetIAP(MonthlyOfferPremiumId)!);
            WindowController.Instance.ForceOpen(null, Window.Type.MonthlyOfferDetails, data: card);
        });
    }

    static void Open(string? category)
    {
        SampleTown.Build("human", 6, 12);
        SampleHeroes.Gather(1);
        SampleBag.Fill();
        SampleBag.Own((GameConstants.HardCurrencyId, 1240));
        var content = ContentHandler.Instance.storeContent;
        content.iaps = [.. ListBundles()];
        content.growthOfferLevels = [.. Enumerable.Range(1, 8).Select(CreateStep)];
        Store.SetLimitedOffers(new("A", GameTime.UtcNow.AddDays(5), GameTime.UtcNow.AddHours(46), ["hero_deal_1"]));
        MainScenes.Open(Window.Type.Shop, new ShopWindow.Data(category));
    }

    static StoreGrowthOfferContent CreateStep(int step) =>
        new(step, "castle", step + 2, new(GameConstants.HardCurrencyId, 125 * step), "icon_castle");

    static IEnumerable<IAPData> ListBundles()
    {
        for (var i = 1; i <= 5; i++) yield return Purse($"hard_{i}", 300 * i * i, 50 * (i - 1), 1.99f + 3 * i);
        yield return Crate("pack_builder", "speedup_build_30m");
        yield return Crate("pack_warrior", "speedup_train_30m");
        yield return Card(MonthlyOfferNormalId, 60, 4.99f);
        yield return Card(MonthlyOfferPremiumId, 150, 9.99f);
        yield return new()
        {
            id = "growth", iapType = TypeGrowth, segmentOrder = 5, referencePrice = 9.99f, isOneTime = true, hardReward = 200,
        };
        yield return new()
        {
            id = "starter_human", iapType = TypeStarter, segmentOrder = 1, referencePrice = 0.99f, isOneTime = true,
            heroId = "hero_human_2", reqRace = "human", hardReward = 100,
            itemRewards = [new("soul_hero_human_2", 10), new("speedup_60m", 5), .. packs.Select(id => new ItemStack(id, 10))],
        };
        yield return new()
        {
            id = "hero_deal_1", iapType = TypeHeroPack, segmentOrder = 1, referencePrice = 9.99f, heroId = "hero_elf_2",
            itemRewards = [new("soul_hero_elf_2", 40), new("exp_flask_2", 10)],
        };
    }

    static IAPData Purse(string id, int moonstones, int bonus, float price) => new()
    {
        id = id, iapType = TypeHard, segmentOrder = 3, referencePrice = price, hardReward = moonstones,
        hardBonusReward = bonus, bonusGuildChestReward = "gift_rare",
    };

    static IAPData Crate(string id, string speedup) => new()
    {
        id = id, iapType = TypeSpecialPack, segmentOrder = 4, referencePrice = 4.99f, hardReward = 300,
        bonusGuildChestReward = "gift_rare",
        itemRewards = [new(speedup, 20), .. packs.Select(pack => new ItemStack(pack, 2)), new("chest_iron", 3)],
    };

    static IAPData Card(string id, int moonstones, float price) => new()
    {
        id = id, iapType = TypeMonthlyOffer, segmentOrder = 2, referencePrice = price, hardRewardDaily = moonstones,
        itemRewards = [new("speedup_10m", moonstones / 30), new("energy_20", moonstones / 60)],
    };
}
