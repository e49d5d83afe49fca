using System.Globalization;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Guild;

/// <summary>From what the server tells to what the game keeps.</summary>
partial class GuildManager
{
    const string Open = "open", Closed = "closed", Building = "building", Research = "research";

    public GuildInfo ConvertGuild(GuildInfoResponse response)
    {
        var guild = new GuildInfo
        {
            id = response._id,
            name = response.name,
            tag = response.tag,
            kingdomId = int.TryParse(response.kingdom.Replace("k", ""), CultureInfo.InvariantCulture, out var kingdom)
                ? kingdom : 0,
            recruitmentStyle = response.recruitment == Open ? GuildRecruitmentStyle.Open : GuildRecruitmentStyle.Closed,
            language = response.language,
            leader = new(response.leader?.userId ?? "", response.leader?.name ?? ""),
            members = [.. (response.members ?? []).Select(ConvertMember)],
            memberCount = response.membersCount,
            maxMembers = response.maxMembers,
            message = ProfanityFilter.Clean(response.message) ?? "",
            might = response.might,
            guildBox = response.nextBox,
            keys = response.keys,
            giftLvl = response.lvl,
            boxExp = response.exp,
            helpRequests = [.. response.helpRequests.Select(request => ConvertHelpRequest(Users.UserId, request))],
            autoDisbandTime = response.autoRemovalTs,
            lastDiplomaticChatTime = response.diplomaticTs,
        };
        guild.banner = response.banner ?? guild.banner;
        if (guild.might == 0) RecalcGuildMight(guild);
        return guild;
    }

    public static GuildInfo.Member ConvertMember(GuildInfoResponse.Member member) => new()
    {
        id = member.userId,
        name = member.name,
        rank = member.rank,
        lvl = member.lvl,
        avatar = member.avatar,
        might = member.might,
        kills = Numbers.TruncateLong(member.troopKilled),
        joinDate = member.joinDate,
        // Somebody who is here right now has no date.
        lastActive = member.lastActive < 0 ? GameTime.UtcNow : member.lastActive.ToDateTime(),
        location = ConvertPlace(member.location),
    };

    public static GuildApplication ConvertApplication(GuildApplicationResponse application) =>
        new(application.userId, application.name, application.avatar, application.might, application.applicationDate);

    public static GuildHelpRequest ConvertHelpRequest(string? localPlayerId, GuildInfoResponse.HelpRequest request) => new()
    {
        id = request._id,
        playerId = request.userId,
        helpType = ConvertHelpRequestType(request.helpType),
        targetInstanceId = request.targetId,
        targetId = request.targetType,
        targetLvl = request.targetLvl,
        helpCount = request.membersHelped.Length,
        helpLimit = request.limit,
        alreadyHelped = request.membersHelped.Contains(localPlayerId),
        startTime = request.startTime,
        finishTime = request.finishTime,
        duration = (float)(request.finishTime - request.startTime).TotalSeconds,
    };

    public static GuildHelpRequest.HelpType ConvertHelpRequestType(string type) =>
        type == Building ? GuildHelpRequest.HelpType.Construction : GuildHelpRequest.HelpType.Research;
    public static string ConvertHelpRequestType(GuildHelpRequest.HelpType type) =>
        type == GuildHelpRequest.HelpType.Construction ? Building : Research;

    static GuildGift ConvertGift(GiftInfo gift) =>
        new(gift._id, gift.guild_gift_id, gift.expireDate, gift.source, gift.donor) { rewardId = gift.rewardId };

    static KingdomMapPoint? ConvertPlace(PlaceResponse? place) =>
        KingdomMapHelper.ConvertPoint(place?.kingdom, place?.xy);

    static string ToWire(GuildRecruitmentStyle style) => style == GuildRecruitmentStyle.Closed ? Closed : Open;

    static void RecalcGuildMight(GuildInfo guild) => guild.might = guild.members.Sum(member => member.might);
}
