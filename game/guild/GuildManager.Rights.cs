using Ostrevalde.Game.Kingdom;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Guild;

/// <summary>What the player may do. Windows ask before they offer it, and the server decides.</summary>
partial class GuildManager
{
    public bool IsAllowedByRank(Func<GuildRankInfo, bool> right) => IsInGuild && rankInfo is { } rank && right(rank);

    public bool IsMember(string playerId) => GetMemberInfo(playerId) is not null;
    public bool IsGuildLeader(string? memberId) => GetOwnGuildInfo() is { } guild && guild.leader.id == memberId;
    public bool IsGuildLeader() => IsGuildLeader(Users.UserId);

    public bool CanCreateGuild() => !IsInGuild;

    /// <summary>A closed guild is applied to once.</summary>
    public bool CanJoinGuild(string id) =>
        !IsInGuild && (GetGuildInfo(id) is not { recruitmentStyle: GuildRecruitmentStyle.Closed }
            || !HasPrivateApplication(id));
    public bool CanAcceptInvitation() => !IsInGuild;
    public bool CanLeaveGuild() =>
        IsAllowedByRank(rank => rank.canLeaveGuild) && GetOwnGuildInfo() is { members.Length: >= 2 };
    public bool CanDeleteGuild() => IsAllowedByRank(rank => rank.canDisbandGuild);

    public bool CanChangeRecruitmentStyle() => IsAllowedByRank(rank => rank.canOpenRecuitment);
    public bool CanEditGuildName() => IsAllowedByRank(rank => rank.canEditGuildName);
    public bool CanEditGuildLogo() => IsAllowedByRank(rank => rank.canChangeLogo);
    public bool CanEditGuildLanguage() => IsAllowedByRank(rank => rank.canChooseLanguage);
    public bool CanEditGuildMessage() => IsAllowedByRank(rank => rank.canEditMessage);

    public bool CanEditGuild(GuildUpdate change) =>
        (change is { name: null, tag: null } || CanEditGuildName())
            && (change.language is null || CanEditGuildLanguage())
            && (change.message is null || CanEditGuildMessage())
            && (change.banner is null || CanEditGuildLogo());

    public bool IsPermittedToChangeKingdom() => IsAllowedByRank(rank => rank.canChangeGuildKingdom);
    public bool CanChangeKingdom() =>
        IsPermittedToChangeKingdom() && GetOwnGuildInfo()?.kingdomId != KingdomMapManager.Instance.MainMapId;

    public bool CanManageApplications() => IsAllowedByRank(rank => rank.canManageApplications);
    public bool CanInvitePlayer(string playerId) => IsAllowedByRank(rank => rank.canInviteToGuild) && !IsMember(playerId);
    public bool CanSendMessageToMembers() => IsAllowedByRank(rank => rank.canMessageAll);

    public bool CanChangeMemberRank(string memberId) =>
        IsAllowedByRank(rank => rank.canPromoteMembers) && !IsGuildLeader(memberId)
        && GetMemberInfo(memberId) is { } member && GetOwnMemberInfo() is { } own && member.rank < own.rank;

    public bool CanRemoveMember(string memberId) =>
        IsAllowedByRank(rank => rank.canKickMembers) && !IsGuildLeader(memberId) && IsMember(memberId);
    public bool CanTransferLeadership() => IsAllowedByRank(rank => rank.canTransferLeadership);

    /// <summary>The leader has been away for too long.</summary>
    public bool CanTakeoverLeadership()
    {
        if (GetMemberInfo(GetOwnGuildInfo()?.leader.id) is not { } leader || rankInfo is null || Rules is not { } rules)
            return false;
        var idle = DateTimeUtils.GetSecondsBetweenDates(leader.lastActive, GameTime.UtcNow);
        return GuildRules.CanTakeOver(idle, rankInfo.id, rules.leaderTakeoverShortTime, rules.leaderTakeoverShortRank,
            rules.leaderTakeoverTime);
    }

    public ItemStack GetTakeoverLeadershipCost() => new(GameConstants.HardCurrencyId, Rules?.leaderTakeoverHardCost ?? 0);
}
