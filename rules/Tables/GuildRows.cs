namespace Ostrevalde.Rules.Tables;

public record GuildOverallData
{
    public string guild_resource_id = "", guild_resource_name = "";
    public int? guild_coin_max, guild_coins_help, help_speed, guild_coin_reset_time, guild_box_exp, guild_max_keys,
        guild_gifts_limit;
}

/// <summary>What a rank may do in its guild.</summary>
public record GuildRankData
{
    public int rank_lvl;
    public bool opening_gifts, leaving_guild, message_all, promote_members, kick_members, invite_to_guild,
        manage_applications,
        edit_guild_message, edit_announcement, delete_diplomacy_board, edit_bookmarks, change_logo, edit_guild_name,
        choose_language, open_recruitment, transfer_leadership, disband_guild, change_guild_kingdom;
}

public record GuildGiftKeysData
{
    public string guild_gift_id = "";
    public int? guild_gift_keys;
    public string guild_gift_rarity = "";
}

public record GuildGiftLevelData
{
    public int guild_gift_level, guild_gift_exp_needed;
}

public record GuildBannerData
{
    public string banner_shape = "";
}

public record GuildCrestData
{
    public string crest = "";
}

public record GuildLanguageData
{
    public string language = "";
}

public record GuildColorData
{
    public string guild_banner_color = "";
    public bool color_first, color_second;
}

public record GuildRulesData
{
    public int guild_disband_players, guild_disband_days, leader_expel_shorter, leader_expel_privilege_rank,
        leader_expel, leader_expel_cost,
        guild_bookmark_limit;
}
