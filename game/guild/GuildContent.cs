namespace Ostrevalde.Game.Guild;

/// <summary>The figures that hold for all guilds.</summary>
public sealed class GuildContent
{
    public sealed record BannerColor(string id, SKColor color);

    public string guildResourceId = "", guildResourceName = "";
    public int guildCoinMax, guildCoinsHelp, helpSpeed, guildBoxExp, guildMaxKeys, guildGiftsMax;
}

public sealed record GuildGiftContent(string id, int keys, GuildGiftRarity rarity);

/// <summary>A level of the guild's box: what the levels before it took together, and what it takes itself.</summary>
public sealed record GuildGiftLevelContent(int level, int baseExp, int requiredExp);

public sealed record GuildRulesContent(int autoDisbandPlayerThreshold, int autoDisbandDays, int leaderTakeoverShortTime,
    int leaderTakeoverShortRank,
    int leaderTakeoverTime, int leaderTakeoverHardCost, int bookmarkMax);

/// <summary>What a rank may do in its guild.</summary>
public sealed class GuildRankInfo
{
    public int id;
    public bool canOpenGifts, canLeaveGuild, canMessageAll, canPromoteMembers, canKickMembers, canInviteToGuild,
        canManageApplications, canEditMessage, canEditAnnouncement, canEditDiplomacyBoard, canEditBookmarks,
        canChangeLogo, canEditGuildName, canChooseLanguage, canOpenRecuitment, canTransferLeadership, canDisbandGuild,
        canChangeGuildKingdom;
}
