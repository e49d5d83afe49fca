namespace Ostrevalde.Server.Guilds;

static class GuildRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Guilds.GetOwn, Own);
        routes.On(ServerMethods.Guilds.Get, Answer.EmptyList);
        routes.On(ServerMethods.Guilds.GetById);
        routes.On(ServerMethods.Guilds.Create);
        routes.On(ServerMethods.Guilds.CheckValid);
        routes.On(ServerMethods.Guilds.Edit);
        routes.On(ServerMethods.Guilds.Delete);
        routes.On(ServerMethods.Guilds.Join);
        routes.On(ServerMethods.Guilds.Leave);
        routes.On(ServerMethods.Guilds.ChangeRecruitStyle);
        routes.On(ServerMethods.Guilds.ChangeMemberRank);
        routes.On(ServerMethods.Guilds.ChangeKingdom);
        routes.On(ServerMethods.Guilds.ApplicationsGet, Answer.EmptyList);
        routes.On(ServerMethods.Guilds.ApplicationAccept);
        routes.On(ServerMethods.Guilds.ApplicationReject);
        routes.On(ServerMethods.Guilds.ApplicationCancel);
        routes.On(ServerMethods.Guilds.MembersGet, Answer.EmptyList);
        routes.On(ServerMethods.Guilds.MemberRemove);
        routes.On(ServerMethods.Guilds.Invite);
        routes.On(ServerMethods.Guilds.InviteAccept);
        routes.On(ServerMethods.Guilds.GiftOpen);
        routes.On(ServerMethods.Guilds.GiftOpenAll);
        routes.On(ServerMethods.Guilds.GiftDelete);
        routes.On(ServerMethods.Guilds.GiftDeleteAll);
        routes.On(ServerMethods.Guilds.MailSend);
        routes.On(ServerMethods.Guilds.ChangeLeader);
        routes.On(ServerMethods.Guilds.TakeoverLeader);
        routes.On(ServerMethods.Guilds.HelpAlly);
        routes.On(ServerMethods.Guilds.HelpAllAllies);
        routes.On(ServerMethods.Guilds.HelpRequest);
        routes.On(ServerMethods.Guilds.GiftAnonymityChange);
        routes.On(ServerMethods.Guilds.DebugAddGift);
        routes.On(ServerMethods.Guilds.DebugChangeBox);
        routes.On(ServerMethods.Guilds.DebugChangeKeys);
        routes.On(ServerMethods.Guilds.DebugChangeExp);
    }

    static Answer Own(Call call) => throw new Refusal("UserNeedsGuild", "guild");
}
