using System.Text.Json;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Guild;

/// <summary>Rules, ranks and gifts of guilds, and what their banners are made of.</summary>
public sealed class GuildContentHandler : ContentPartHandler
{
    public const string OverallTableName = "guild_overall", RankTableName = "guild_functions_rank",
        GiftKeysTableName = "guild_gift_keys",
        GiftLevelsTableName = "guild_giftbox_levels", RulesTableName = "guild_rules", LanguageTableName = "language",
        BannerCrestTableName = "guild_crest", BannerShapeTableName = "guild_banner", BannerColorTableName = "colors";

    public GuildRulesContent? rules;
    public GuildContent? overall;
    public GuildRankInfo[] ranks = [];
    public GuildGiftContent[] giftInfos = [];
    public GuildGiftLevelContent[] giftLevelInfos = [];
    public string[] bannerShapeOptions = [], bannerCrestOptions = [], languageOptions = [];
    public GuildContent.BannerColor[] primaryColors = [], secondaryColors = [];

    public override void PrepareContent()
    {
        _ = Load<GuildOverallData>(OverallTableName, SetOverall)
            && Load<GuildRankData>(RankTableName, rows => ranks = [.. rows.Select(CreateRank)])
            && Load<GuildGiftKeysData>(GiftKeysTableName, rows => giftInfos = [.. rows.Select(row =>
                new GuildGiftContent(row.guild_gift_id, row.guild_gift_keys ?? 0, ParseRarity(row.guild_gift_rarity)))])
            && Load<GuildGiftLevelData>(GiftLevelsTableName, SetGiftLevels)
            && Load<JsonElement>(BannerShapeTableName,
                rows => bannerShapeOptions = [.. rows.Select(row => row.GetText("banner_shape"))])
            && Load<JsonElement>(BannerCrestTableName,
                rows => bannerCrestOptions = [.. rows.Select(row => row.GetText("crest"))])
            && Load<JsonElement>(LanguageTableName,
                rows => languageOptions = [.. rows.Select(row => row.GetText("language"))])
            && Load<GuildColorData>(BannerColorTableName, SetColors)
            && Load<GuildRulesData>(RulesTableName, rows => rules = CreateRules(rows[0]));
    }

    /// <summary>The coins' figures and the box's may stand in different rows.</summary>
    void SetOverall(GuildOverallData[] rows)
    {
        var content = new GuildContent();
        foreach (var row in rows)
        {
            if (row.guild_coin_max is { } coins)
            {
                content.guildResourceId = row.guild_resource_id;
                content.guildResourceName = row.guild_resource_name;
                content.guildCoinMax = coins;
                content.guildCoinsHelp = row.guild_coins_help ?? 0;
                content.helpSpeed = row.help_speed ?? 0;
            }
            if (row.guild_max_keys is { } keys)
            {
                content.guildMaxKeys = keys;
                content.guildBoxExp = row.guild_box_exp ?? 0;
                content.guildGiftsMax = row.guild_gifts_limit ?? 0;
            }
        }
        overall = content;
    }

    static GuildRankInfo CreateRank(GuildRankData row) => new()
    {
        id = row.rank_lvl,
        canOpenGifts = row.opening_gifts,
        canLeaveGuild = row.leaving_guild,
        canMessageAll = row.message_all,
        canPromoteMembers = row.promote_members,
        canKickMembers = row.kick_members,
        canInviteToGuild = row.invite_to_guild,
        canManageApplications = row.manage_applications,
        canEditMessage = row.edit_guild_message,
        canEditAnnouncement = row.edit_announcement,
        canEditDiplomacyBoard = row.delete_diplomacy_board,
        canEditBookmarks = row.edit_bookmarks,
        canChangeLogo = row.change_logo,
        canEditGuildName = row.edit_guild_name,
        canChooseLanguage = row.choose_language,
        canOpenRecuitment = row.open_recruitment,
        canTransferLeadership = row.transfer_leadership,
        canDisbandGuild = row.disband_guild,
        canChangeGuildKingdom = row.change_guild_kingdom,
    };

    static GuildGiftRarity ParseRarity(string? rarity) => rarity switch
    {
        "common" => GuildGiftRarity.Common,
        "uncommon" => GuildGiftRarity.Uncommon,
        "rare" => GuildGiftRarity.Rare,
        "epic" => GuildGiftRarity.Epic,
        "legendary" => GuildGiftRarity.Legendary,
        _ => GuildGiftRarity.Hidden,
    };

    void SetGiftLevels(GuildGiftLevelData[] rows)
    {
        var sum = 0;
        giftLevelInfos = [.. rows.Select(row =>
        {
            var info = new GuildGiftLevelContent(row.guild_gift_level, sum, row.guild_gift_exp_needed);
            sum += row.guild_gift_exp_needed;
            return info;
        })];
    }

    void SetColors(GuildColorData[] rows)
    {
        static GuildContent.BannerColor Read(GuildColorData row) =>
            new(row.guild_banner_color, FormatHelper.HexToColor(row.guild_banner_color));
        primaryColors = [.. rows.Where(row => row.color_first).Select(Read)];
        secondaryColors = [.. rows.Where(row => row.color_second).Select(Read)];
    }

    static GuildRulesContent CreateRules(GuildRulesData row) =>
        new(row.guild_disband_players, row.guild_disband_days, row.leader_expel_shorter,
            row.leader_expel_privilege_rank, row.leader_expel, row.leader_expel_cost, row.guild_bookmark_limit);
}
