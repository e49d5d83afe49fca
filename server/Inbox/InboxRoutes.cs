namespace Ostrevalde.Server.Inbox;

static class InboxRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.Player(501, "GET /inbox/info", Info);
        routes.Player(502, "GET /inbox/category/{category}", Answer.EmptyList);
        routes.Player(503, "GET /inbox/category/{category}/{before}", Answer.EmptyList);
        routes.Player(504, "POST /inbox/claim/{id}");
        routes.Player(505, "POST /inbox/claim");
        routes.Player(506, "POST /inbox/delete");
        routes.Player(507, "GET /inbox/read/{id}");
        routes.Player(508, "POST /inbox/favourite/{id}");
        routes.Player(509, "GET /inbox/favourites", Answer.EmptyList);
        routes.Player(510, "GET /inbox/favourites/{before}", Answer.EmptyList);
        routes.Player(511, "POST /inbox/send");
        routes.Player(512, "POST /inbox/delete/read");
    }

    static Answer Info(Call call)
    {
        var none = new { system = 0, report = 0, mail = 0, favourite = 0 };
        return Answer.Ok(new { read = none, unread = none, stackables = new { } });
    }
}
