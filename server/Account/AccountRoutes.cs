using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Account;

/// <summary>How somebody becomes a player, and comes back as the same one.</summary>
static class AccountRoutes
{
    record RegisterBody(string race, string name);
    record LoginBody(string login, string password);
    record LinkBody(string token, string login, string password, int? select = null);
    record RestoreBody(string token);
    record InstanceBody(string iid);

    // What the client sends back to keep one of two accounts.
    const int KeepLinked = 0, KeepThis = 1;

    static readonly long linkReward = Tables.Rows<KingdomRulesData>("kingdom_rules").First().acc_link_hard;

    public static void Map(RouteTable routes)
    {
        routes.On<RegisterBody>(ServerMethods.User.Create, Register);
        routes.On<LoginBody>(ServerMethods.User.Login, LogIn);
        routes.On<LinkBody>(ServerMethods.User.LinkToFB, Link);
        routes.On<RestoreBody>(ServerMethods.User.LinkFromFB, Restore);
        routes.On(ServerMethods.User.DebugUnlinkFromFB, Unlink);
        routes.On<InstanceBody>(ServerMethods.User.SetInstanceId, (_, _) => Answer.Ok(new { }));
    }

    static Answer Register(Call call, RegisterBody body)
    {
        Refuse.If(!HeroTables.Races.Contains(body.race), "race");
        var player = NewPlayer.Join(call, body.name, body.race);
        var (login, password) = call.World.Credentials.Create(player.Id);
        return Answer.Created(new { login, password, body.name, body.race });
    }

    static Answer LogIn(Call call, LoginBody body)
    {
        call.World.LoginGuard.Check(call.Address, call.Now);
        if (call.World.Credentials.PlayerOf(body.login, body.password) is not { } id)
        {
            call.World.LoginGuard.Failed(call.Address, call.Now);
            throw new Refusal(Refuse.InvalidRequest, "login or password", 401);
        }
        call.FindPlayer(id)!.LastSeen = call.Now;
        var (token, expires) = call.World.Sessions.Open(id, call.Now);
        return Answer.Ok(new { token, expires });
    }

    static Answer Link(Call call, LinkBody body)
    {
        var (player, account) = (call.Player, SocialLogin.AccountOf(body.token));
        Refuse.If(body.select is not (null or KeepLinked or KeepThis), "select");
        Refuse.If(call.World.Credentials.PlayerOf(body.login, body.password) != player.Id, "login or password");
        var linked = LinkedTo(call, account);
        if (linked == null || linked == player || body.select == KeepThis) return Answer.Ok(new { hard = LinkTo(account, player, linked) });
        if (body.select == null) return Answer.Ok(new { conflicts = new[] { Choice(linked, KeepLinked), Choice(player, KeepThis) } });

        // This device keeps its login, which from now on leads to the chosen player.
        call.World.Credentials.PointTo(body.login, linked.Id);
        return Answer.Ok(new { });
    }

    /// <returns>The reward, which everybody gets once.</returns>
    static long? LinkTo(string account, Player player, Player? before)
    {
        before?.Profile.SocialAccount = "";
        player.Profile.SocialAccount = account;
        if (player.Profile.LinkRewarded) return null;
        player.Profile.LinkRewarded = true;
        player.Gain([new("hard_currency", linkReward)]);
        return linkReward;
    }

    static object Choice(Player player, int select) =>
        new { userId = player.Id, name = player.Name, lastActive = player.LastSeen, select, might = ProfileRoutes.Might(player) };

    static Answer Restore(Call call, RestoreBody body)
    {
        var player = Refuse.IfNull(LinkedTo(call, SocialLogin.AccountOf(body.token)), "social account", "UserDoesNotExists");
        var (login, password) = call.World.Credentials.Create(player.Id);
        return Answer.Ok(new { login, password });
    }

    static Answer Unlink(Call call)
    {
        call.Player.Profile.SocialAccount = "";
        return Answer.Done;
    }

    static Player? LinkedTo(Call call, string account) =>
        call.World.Players.All.FirstOrDefault(player => player.Profile.SocialAccount == account) is { } player ? call.FindPlayer(player.Id) : null;
}
