using Ostrevalde.Server.Mates;

namespace Ostrevalde.Server.Guilds;

static class HelpRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Guilds.HelpRequest, Ask);
        routes.On(ServerMethods.Guilds.HelpAlly, HelpOne);
        routes.On(ServerMethods.Guilds.HelpAllAllies, HelpAll);
    }

    static GuildInfoResponse.HelpRequest Ask(Call call, HelpStartRequest wanted)
    {
        var guild = GuildRoutes.OwnGuild(call);
        var request = Help.Ask(call, guild, call.Player, wanted.type, wanted.id);
        Habits.Offer(call, guild, request._id);
        return request;
    }

    static HelpAllyResponse HelpOne(Call call, HelpAllyRequest wanted)
    {
        var guild = GuildRoutes.OwnGuild(call);
        var request = Refuse.IfNull(guild.HelpRequests.Find(request => request._id == wanted.id), "finished");
        Refuse.If(!Help.CanGive(call.Player, request, call.Now), "no more help");
        if (Player.IsNeighbour(request.userId))
            call.Chat(guild.Room, "thanked", call.Player, call.FindPlayer(request.userId));
        return Help.Give(call, guild, call.Player, request);
    }

    static HelpAllyResponse[] HelpAll(Call call)
    {
        var guild = GuildRoutes.OwnGuild(call);
        return [.. guild.HelpRequests.Where(request => Help.CanGive(call.Player, request, call.Now)).ToArray()
            .Select(request => Help.Give(call, guild, call.Player, request))];
    }
}
