namespace Ostrevalde.Server.Guilds;

static class GuildRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(630, "GET /guild", Own);
        routes.Player(601, "GET /guild/find", Answer.EmptyList);
        routes.Player(602, "GET /guild/get/{guild}");
        routes.Player(603, "POST /guild/create");
        routes.Player(604, "POST /guild/check/valid");
        routes.Player(605, "POST /guild/edit/info");
        routes.Player(606, "POST /guild/delete");
        routes.Player(607, "POST /guild/{guild}/join");
        routes.Player(608, "POST /guild/leave");
        routes.Player(609, "POST /guild/recruitment");
        routes.Player(610, "POST /guild/change/rank/{player}");
        routes.Player(611, "POST /guild/change/kingdom/{kingdom}");
        routes.Player(612, "GET /guild/applications", Answer.EmptyList);
        routes.Player(613, "POST /guild/application/{player}/accept");
        routes.Player(614, "POST /guild/application/{player}/reject");
        routes.Player(615, "POST /guild/application/{guild}/cancel");
        routes.Player(616, "GET /guild/members", Answer.EmptyList);
        routes.Player(617, "POST /guild/member/{player}/remove");
        routes.Player(618, "POST /guild/invite/{player}");
        routes.Player(619, "POST /guild/{guild}/accept");
        routes.Player(620, "POST /reward/gift/open/one/{id}");
        routes.Player(621, "POST /reward/gift/open/all");
        routes.Player(622, "POST /reward/gift/delete/one/{id}");
        routes.Player(623, "POST /reward/gift/delete/all");
        routes.Player(624, "POST /inbox/guild/send");
        routes.Player(625, "POST /guild/transfer/leader/{player}");
        routes.Player(626, "POST /guild/takeover/leader");
        routes.Player(627, "POST /guild/help");
        routes.Player(628, "POST /guild/help/all");
        routes.Player(629, "POST /guild/help/start");
        routes.Player(631, "POST /user/set/gift/anonymity");
        routes.Debug(696, "POST /debug/guild/gift/add");
        routes.Debug(697, "POST /debug/guild/box/change");
        routes.Debug(698, "POST /debug/guild/keys/set");
        routes.Debug(699, "POST /debug/guild/exp/change");
    }

    static Answer Own(Call call) => throw new Refusal("UserNeedsGuild", "guild");
}
