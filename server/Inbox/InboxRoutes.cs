namespace Ostrevalde.Server.Inbox;

static class InboxRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Inbox.GetInfo, Info);
        routes.On(ServerMethods.Inbox.Get, Answer.EmptyList);
        routes.On(ServerMethods.Inbox.GetToDate, Answer.EmptyList);
        routes.On(ServerMethods.Inbox.Claim);
        routes.On(ServerMethods.Inbox.ClaimAll);
        routes.On(ServerMethods.Inbox.Delete);
        routes.On(ServerMethods.Inbox.Read);
        routes.On(ServerMethods.Inbox.MarkFav);
        routes.On(ServerMethods.Inbox.GetFav, Answer.EmptyList);
        routes.On(ServerMethods.Inbox.GetFavToDate, Answer.EmptyList);
        routes.On(ServerMethods.Inbox.Send);
        routes.On(ServerMethods.Inbox.DeleteAllRead);
    }

    static Answer Info(Call call)
    {
        var none = new { system = 0, report = 0, mail = 0, favourite = 0 };
        return Answer.Ok(new { read = none, unread = none, stackables = new { } });
    }
}
