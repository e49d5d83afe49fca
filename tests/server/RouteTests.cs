namespace Ostrevalde.Server.Tests;

public class RouteTests
{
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
    public async Task ANewPlayerCanLoadEverything(string path)
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await anna.Ask("GET " + path);
    }
}
