using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Server.Content;

public static class ShopTables
{
    static readonly (string Item, int Price)[] premium =
    [
        ("speedup_1m", 2), ("speedup_3m", 5), ("speedup_10m", 14), ("speedup_60m", 70), ("speedup_8h", 420),
        ("speedup_build_30m", 30), ("speedup_train_30m", 30), ("speedup_research_30m", 30), ("speedup_travel_25", 20),
        ("speedup_travel_50", 45),
        .. GameConstants.ResourceIds.SelectMany(Packs),
        ("energy_20", 20), ("energy_100", 60), ("stamina_20", 20), ("stamina_60", 60),
        ("exp_flask_1", 10), ("exp_flask_2", 45), ("exp_flask_3", 200),
        ("golden_hammer", 150), ("war_tome", 150), ("withdraw_army", 10),
        ("relocator_random", 60), ("relocator_free", 150), ("migration_scroll", 200),
        ("name_changer", 100), ("guild_name_changer", 200), ("guild_tag_changer", 150),
        ("shield_8h", 50), ("shield_24h", 130), ("boost_valor", 40), ("boost_ward", 40), ("boost_hunt", 40),
        ("chest_oak", 15), ("chest_iron", 60), ("chest_gilded", 250),
    ];

    static readonly (string Item, int Price)[] guild =
    [
        ("speedup_10m", 30), ("speedup_60m", 150), .. ItemTables.AnyPack(2).Select(pack => (pack, 60)),
        ("golden_hammer", 800), ("war_tome", 800),
        ("withdraw_army", 30), ("shield_8h", 150), ("chest_iron", 200),
    ];

    record Bundle(string Id, string Name, string Type, int Segment, int Tab, float Price, BundleData Rewards)
    {
        public bool Once { get; init; }
        public string? Race { get; init; }
        public string? Hero { get; init; }
    }

    static readonly Bundle[] bundles =
    [
        new("hard_1", "Handful of Moonstones", "hard", 3, 1, 1.99f, new() { hard = 200, guild_gift_id = "gift_common" }),
        new("hard_2", "Pouch of Moonstones", "hard", 3, 2, 4.99f,
            new() { hard = 550, bonus_hard = 50, guild_gift_id = "gift_uncommon" }),
        new("hard_3", "Casket of Moonstones", "hard", 3, 3, 9.99f,
            new() { hard = 1200, bonus_hard = 150, guild_gift_id = "gift_rare" }),
        new("hard_4", "Cart of Moonstones", "hard", 3, 4, 24.99f,
            new() { hard = 3200, bonus_hard = 500, guild_gift_id = "gift_epic" }),
        new("hard_5", "Shipload of Moonstones", "hard", 3, 5, 49.99f,
            new() { hard = 7000, bonus_hard = 1500, guild_gift_id = "gift_legendary" }),

        new("pack_builder", "Builder's Crate", "special_pack", 4, 1, 4.99f, Crate("speedup_build_30m")),
        new("pack_warrior", "Warrior's Crate", "special_pack", 4, 2, 4.99f, Crate("speedup_train_30m")),

        new("monthly_normal", "Half Moon Card", "monthly_card", 2, 1, 4.99f,
            MonthlyCard(moonstones: 60, speedups: 2, breads: 1)),
        new("monthly_premium", "Full Moon Card", "monthly_card", 2, 2, 9.99f,
            MonthlyCard(moonstones: 150, speedups: 5, breads: 2)),

        new("growth", "Castle Fund", "growth", 5, 1, 9.99f, new() { hard = 200 }) { Once = true },

        .. HeroTables.Races.Select(race =>
            new Bundle("starter_" + race, "Welcome Basket", "starter_pack", 1, 1, 0.99f, WelcomeBasket(race))
            {
                Once = true, Race = race, Hero = $"hero_{race}_2",
            }),

        new("hero_deal_1", "Orlanwe Mist", "hero_pack", 1, 2, 9.99f, HeroDeal("hero_elf_2")) { Hero = "hero_elf_2" },
        new("hero_deal_2", "Brunn Inkbeard", "hero_pack", 1, 3, 9.99f, HeroDeal("hero_dwarf_2")) { Hero = "hero_dwarf_2" },
    ];

    /// <summary>Moonstones for each castle level from 3 on.</summary>
    static readonly int[] growth = [100, 150, 200, 300, 400, 550, 750, 1000];

    public static Dictionary<string, object[]> All => new()
    {
        ["shop_premium"] = [.. premium.Select((row, index) => new PremiumShopData
        {
            shop_place = index + 1, item_id = row.Item, premium_cost = row.Price, shop_type = Category(row.Item),
            buy_max = 99,
        })],
        ["shop_guild"] = [.. guild.Select((row, index) => new GuildShopData
        {
            shop_place = index + 1, item_id = row.Item, guild_cost = row.Price, shop_type = Category(row.Item), buy_max = 99,
        })],
        ["shop_bundle_overall"] = [.. bundles.Select(Overall)],
        ["shop_bundle"] = [.. bundles.Select(bundle => bundle.Rewards with { iap_id = bundle.Id })],
        ["shop_growth"] = [.. growth.Select((moonstones, index) => new GrowthOfferData
        {
            order = index + 1, building_type = "castle", building_lvl = index + 3, hard_amount = moonstones,
            icon_id = "icon_castle",
        })],
    };

    static IEnumerable<(string, int)> Packs(string resource) => resource == "gold"
        ? [("pack_gold_1", 6), ("pack_gold_2", 45), ("pack_gold_3", 360)]
        : [($"pack_{resource}_1", 4), ($"pack_{resource}_2", 30), ($"pack_{resource}_3", 240)];

    // The shops spell this one type differently.
    static string Category(string item) => ItemTables.TypeOf(item) is var type && type == "speedup" ? "speed_up" : type;

    static BundleOverallData Overall(Bundle bundle) => new()
    {
        name = bundle.Name,
        iap_id = bundle.Id,
        iap_type = bundle.Type,
        segment_id = bundle.Segment,
        tab_order = bundle.Tab,
        life_time = bundle.Once,
        race = bundle.Race,
        bundle_id = "ostrevalde." + bundle.Id,
        cost = bundle.Price,
        type = bundle.Once ? "n" : "c",
        hero_id = bundle.Hero,
    };

    static BundleData Crate(string speedup) => new()
    {
        hard = 300,
        speedup = [speedup],
        speedup_amount = [20],
        resource = ItemTables.AnyPack(2),
        resource_amount = [2, 2, 2, 2, 2],
        chest = ["chest_iron"],
        chest_amount = [3],
        guild_gift_id = "gift_rare",
    };

    /// <summary>What the card gives each day.</summary>
    static BundleData MonthlyCard(int moonstones, int speedups, int breads) => new()
    {
        hard_daily = moonstones, speedup = ["speedup_10m"], speedup_amount = [speedups], special = ["energy_20"],
        special_amount = [breads],
    };

    static BundleData WelcomeBasket(string race) => new()
    {
        hard = 100,
        soul = [$"soul_hero_{race}_2"],
        soul_amount = [10],
        speedup = ["speedup_60m"],
        speedup_amount = [5],
        resource = ItemTables.AnyPack(1),
        resource_amount = [10, 10, 10, 10, 10],
    };

    static BundleData HeroDeal(string hero) =>
        new() { soul = ["soul_" + hero], soul_amount = [40], special = ["exp_flask_2"], special_amount = [10] };
}
