using Ostrevalde.Client;
using Ostrevalde.Rules.Wire;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Dev;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Tests;

public class RouteTests
{
    [Fact]
    public void Every_call_has_its_route_and_none_has_two()
    {
        var routes = GameServer.Routes(new Catalogue(), new Switches()).All.Select(route => route.Method)
            .Where(method => method.code > 0);
        Assert.Equal(ServerMethods.All.Order(byCode), routes.Order(byCode));
        Assert.Distinct(ServerMethods.All.Select(method => method.code));
    }

    static readonly Comparer<ServerMethods.Method> byCode = Comparer<ServerMethods.Method>.Create((one, other) =>
        one.code.CompareTo(other.code));

    /// <summary>What the client asks for before it shows the town. One refusal among them, and nobody gets in.</summary>
    [Theory]
    [InlineData("/user")]
    [InlineData("/town")]
    [InlineData("/army")]
    [InlineData("/research")]
    [InlineData("/hero/all")]
    [InlineData("/campaign")]
    [InlineData("/kingdom")]
    [InlineData("/expedition/own")]
    [InlineData("/expedition/rallies")]
    [InlineData("/watchtower/info")]
    [InlineData("/army/military-assist")]
    [InlineData("/inbox/info")]
    [InlineData("/chat/kingdom/history")]
    [InlineData("/shop")]
    [InlineData("/quest/status")]
    [InlineData("/quest/recurring")]
    [InlineData("/statistic")]
    [InlineData("/user/bookmark/")]
    [InlineData("/guild/bookmark/")]
    [InlineData("/leaderboard/overall/users")]
    public async Task A_new_player_can_load_everything(string path)
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("GET " + path);
    }

    [Fact]
    public async Task The_client_can_read_its_players()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join("Gruzha", "orc");
        Assert.True(JsonUtils.TryParse<UserOwn>((await anna.Ask("GET /user")).ToJsonString(), out var own));
        Assert.Equal((1, 500, "shield", 100),
            (own.lvl, own.backpack.Single(item => item.item_id == "hard_currency").amount,
                own.activeBuffs.Single().buffId, own.energy));
        Assert.True(
            JsonUtils.TryParse<UserPublic>((await anna.Ask("GET /user/get/" + own._id)).ToJsonString(), out var other));
        Assert.Equal(("hero_orc_1", 350 + 100 + 200 + 14 + 200), (other.avatar, other.might));
    }

    [Fact]
    public async Task The_map_shows_the_own_castle_among_its_neighbours()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var castle = (await anna.Scan()).Single(field => field.User?.Name == "Anna");
        Assert.Equal(("Anna", ScanField.Types.Entity.Town, 1u), (castle.User.Name, castle.Entity, castle.Lvl));
    }
}
