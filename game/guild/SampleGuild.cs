using Ostrevalde.Game.Content;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Rules;
using static Ostrevalde.Game.Guild.Rally;
using static Ostrevalde.Rules.Wire.GuildInfoResponse;

namespace Ostrevalde.Game.Guild;

/// <summary>A guild for scenes and tests: it needs no server.</summary>
public static class SampleGuild
{
    public const string Me = "me";

    static readonly (string Name, string Hero)[] people =
    [
        ("Ann", "hero_human_1"), ("Maud Goodbread", "hero_human_2"), ("Dunna Doorstop", "hero_dwarf_1"),
        ("Odrun Ledger", "hero_dwarf_2"), ("Brakka Splitoak", "hero_orc_1"),
        ("Mogru Goatfriend", "hero_orc_2"), ("Yvanor Moth", "hero_elf_1"), ("Wenna Stillhere", "hero_undead_1"),
        ("Jory Ferryman", "hero_human_3"),
        ("Cassian Nightcap", "hero_undead_2"), ("Ilveth Fern", "hero_elf_2"),
    ];

    static GuildManager Guild => GuildManager.Instance;

    /// <param name="rank">The player's own.</param>
    /// <param name="others">How many belong to it beside him.</param>
    public static void Join(int rank = GuildRules.Leader, int others = 10, string? message = null)
    {
        FillTables();
        // It has to be there to hear of the player.
        var guild = GuildManager.Instance;
        UserManager.Instance.SetTutorialUser(new()
        {
            _id = Me,
            name = "Ann",
            race = "human",
            guild = "gltb",
            guildCoins = new(120, GameTime.UtcNow.AddHours(5)),
            guildGifts = [Gift("1", "gift_common"), Gift("2", "guild_silver_box"), Gift("3", "gift_rare", "speedup_10m"),
                Gift("4", "gift_legendary", daysLeft: -1)],
        });
        guild.OwnGuildLoaded(Tell("gltb", "The Long Table", rank, others) with
        {
            message = message ?? "Twelve chairs, one pot, no king. Wipe your boots and help your neighbours.",
        });
        // No server says so here.
        guild.RallyInfo.IsAwaited = false;
    }

    public static GuildInfoResponse Tell(string id, string name, int rank, int others) => new()
    {
        _id = id,
        name = name,
        tag = "LTB",
        kingdom = "k1",
        language = "EN",
        recruitment = "open",
        leader = new("m1", people[1].Name),
        members = [.. Enumerable.Range(0, others + 1).Select(index => Member(index, rank))],
        membersCount = others + 1,
        maxMembers = 30,
        banner = new("B03A2E", "F2EBDC", "swallow", "kettle"),
        nextBox = "guild_silver_box",
        keys = 340,
        lvl = 3,
        exp = 320,
        might = 1_284_600,
        applications = [new("a1", "Osk Halfpenny", "hero_human_1", 18_420, GameTime.UtcNow.AddHours(-3)),
            new("a2", "Tamsin Oldroad", "hero_elf_1", 9_120, GameTime.UtcNow.AddDays(-1))],
        helpRequests = [Request(0, "barracks", 6, 2), Request(1, "academy", 4, 1), Request(4, "wall", 7, 0),
            Request(5, "farm", 3, 5)],
    };

    /// <summary>Rallies and armies of allies.</summary>
    public static void March()
    {
        Guild.RallyInfo.GetRallies().AddRange([Rally("r1", RallyType.Attack), Rally("r2", RallyType.Defense)]);
        KingdomMapManager.Instance.GetExpeditions().AddRange([RallyMarch("r1"), RallyMarch("r2")]);
        RallyKeeper.RalliesChangedEvent.Invoke();
        Guild.AssistInfo.GetAssists()
            .AddRange([Assist("e1", 4, MilitaryAssist.Type.Garrison, false),
                Assist("e2", 5, MilitaryAssist.Type.Reinforce, true),
                Assist("e3", 2, MilitaryAssist.Type.Reinforce, false)]);
        MilitaryAssistKeeper.AssistsChangedEvent.Invoke();
    }

    public static void FillTables()
    {
        var tables = ContentHandler.Instance.guildContent;
        tables.ranks = [.. Enumerable.Range(GuildRules.Newcomer, GuildRules.Leader).Select(Rank)];
        tables.rules = new(3, 3, 14, 4, 21, 500, 20);
        tables.overall = new() { guildCoinMax = 500, guildMaxKeys = 1000, guildGiftsMax = 50 };
        tables.giftInfos = [new("gift_common", 5, GuildGiftRarity.Common),
            new("guild_silver_box", 0, GuildGiftRarity.Uncommon), new("gift_rare", 25, GuildGiftRarity.Rare),
            new("gift_legendary", 100, GuildGiftRarity.Legendary)];
        tables.giftLevelInfos = [.. Enumerable.Range(1, 10)
            .Select(level => new GuildGiftLevelContent(level, 500 * (level - 1), 500))];
        tables.bannerShapeOptions = ["round", "pointed", "swallow", "square", "notched", "long"];
        tables.bannerCrestOptions = ["castle", "tree", "stag", "boar", "kettle", "moon", "key", "wheel", "owl",
            "bridge", "sword", "candle"];
        tables.languageOptions = ["EN", "DE", "FR", "ES", "PL"];
        string[] colors = ["B03A2E", "D98E32", "E8C547", "5B8C3A", "2E7D73", "3B6FA8", "5A4A9C", "9C4A86", "7A5236",
            "2B2B33", "8C8F96", "F2EBDC"];
        tables.primaryColors =
            tables.secondaryColors = [
                .. colors.Select(color => new GuildContent.BannerColor(color, FormatHelper.HexToColor(color)))];
    }

    static GuildRankInfo Rank(int rank) => new()
    {
        id = rank,
        canOpenGifts = true,
        canLeaveGuild = true,
        canInviteToGuild = rank >= 2,
        canManageApplications = rank >= 3,
        canMessageAll = rank >= 3,
        canEditBookmarks = rank >= 3,
        canPromoteMembers = rank >= 4,
        canKickMembers = rank >= 4,
        canEditMessage = rank >= 4,
        canEditDiplomacyBoard = rank >= 4,
        canOpenRecuitment = rank >= 4,
        canChangeLogo = rank >= 5,
        canEditGuildName = rank >= 5,
        canChooseLanguage = rank >= 5,
        canTransferLeadership = rank >= 5,
        canDisbandGuild = rank >= 5,
    };

    static Member Member(int index, int ownRank)
    {
        var (name, hero) = people[index % people.Length];
        var rank = index == 0 ? ownRank : index == 1 && ownRank < GuildRules.Leader ? GuildRules.Leader
            : Math.Max(1, 4 - index / 2);
        return new(index == 0 ? Me : $"m{index}", name, rank, GameTime.UtcNow.AddDays(-40 + index),
            index % 3 == 0 ? -1 : GameTime.UtcNow.AddHours(-5 * index).ToTimestamp(),
            24 - index % 20, hero, 284_600 / (index + 1), 1200 * index, new([60 + index % 9, 58 + index % 7], "k1"));
    }

    static HelpRequest Request(int member, string building, int level, int helped) => new()
    {
        _id = $"h{member}",
        userId = member == 0 ? Me : $"m{member}",
        helpType = "building",
        targetId = building,
        targetType = building,
        targetLvl = level,
        limit = 6,
        membersHelped = [.. Enumerable.Range(2, helped).Select(helper => $"m{helper}")],
        startTime = GameTime.UtcNow.AddMinutes(-20),
        finishTime = GameTime.UtcNow.AddMinutes(70 + 10 * member),
    };

    static GiftInfo Gift(string id, string kind, string reward = "", int daysLeft = 2) =>
        new(id, kind, GameTime.UtcNow.AddDays(daysLeft), id == "2" ? "box" : "mate", people[int.Parse(id)].Name, reward);

    static Rally Rally(string id, RallyType type) => new()
    {
        expeditionId = id,
        attackerId = "m4",
        attackerName = people[4].Name,
        attackerAvatar = people[4].Hero,
        defenderId = "m2",
        defenderAvatar = people[2].Hero,
        type = type,
        status = ExpeditionStatus.Occupying,
        armyLimit = 3000,
        startTime = GameTime.UtcNow.AddMinutes(-5),
        endTime = GameTime.UtcNow.AddMinutes(10),
        allies = [new("m5", "j1", [new("u_inf_1", 320), new("u_rng_1", 180)]), new("m8", "j2", [new("u_cav_1", 240)])],
    };

    static Expedition RallyMarch(string id) => new()
    {
        instanceId = id,
        task = ExpeditionTask.LeadRally,
        status = ExpeditionStatus.Occupying,
        origin = new(61, 58),
        target = new(104, 97),
        travelDuration = 900,
        endTime = GameTime.UtcNow.AddMinutes(10),
    };

    static MilitaryAssist Assist(string march, int member, MilitaryAssist.Type type, bool isTravelling) => new()
    {
        type = type,
        expeditionId = march,
        userId = $"m{member}",
        userName = people[member].Name,
        units = [new("u_inf_1", 400), new("u_rng_1", 250), new("u_cav_1", 120)],
        isTravelling = isTravelling,
    };
}
