using System.Text.Json.Nodes;

namespace Ostrevalde.Server.Tests;

public class AccountTests
{
    [Fact]
    public async Task A_player_joins_and_comes_back_after_a_crash()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join("Anna", "elf");
        await using var after = await server.AfterCrash();
        var again = after.Returning(anna);

        Assert.Equal("Anna", (await again.Ask("GET /user"))["name"]!.ToString());
        await again.LogIn();
        Assert.Equal("elf", (await again.Ask("GET /user"))["race"]!.ToString());
    }

    [Theory]
    [InlineData("Ann", "human", "InvalidRequest: Too short")]
    [InlineData("<i>Anna</i>", "human", "InvalidRequest: Illegal characters")]
    [InlineData("anna", "human", "NameInaccessible: NameInaccessible")]
    [InlineData("System", "human", "NameInaccessible: NameInaccessible")]
    [InlineData("Berta", "dragon", "InvalidRequest: race")]
    public async Task Some_accounts_are_refused(string name, string race, string refusal)
    {
        await using var server = await TestServer.Start();
        await server.Join("Anna");
        Assert.Equal(refusal, await server.Stranger().Refused("POST /auth/register", new { race, name }));
    }

    [Theory]
    [InlineData("elf", 10, false, true)]
    [InlineData("elf", 9, false, false)]
    [InlineData("orc", 10, false, false)]
    [InlineData("elf", 10, true, false)]
    public async Task Whoever_never_heard_of_his_castle_gets_it_when_he_asks_again(string race, int seconds, bool hasCome,
        bool isHis)
    {
        await using var server = await TestServer.Start();
        var lost = server.Stranger();
        await lost.Register("Anna", "elf");
        if (hasCome) await lost.LogIn();
        await server.Advance(seconds);
        var again = server.Stranger();
        // Only a repeated request would carry the same number.
        await again.Ask("GET /core/version");
        if (!isHis)
        {
            Assert.StartsWith("NameInaccessible", await again.Refused("POST /auth/register", new { race, name = "Anna" }));
            await lost.LogIn();
            return;
        }
        await again.Register("Anna", race);
        await again.LogIn();
        Assert.Equal("Anna", (await again.Ask("GET /user"))["name"]!.ToString());
        Assert.Equal(401, (int)(await lost.Send("POST /auth/login", new { lost.Login, lost.Password })).StatusCode);
    }

    [Fact]
    public async Task Wrong_passwords_keep_nobody_else_out()
    {
        await using var server = await TestServer.Start();
        var (anna, stranger) = (await server.Join(), server.Stranger());
        object[] wrong = [new { login = anna.Login, password = "wrong" }, new { login = "wrong", password = anna.Password }];
        foreach (var guess in Enumerable.Repeat(wrong, 10).SelectMany(guesses => guesses))
            Assert.Equal(401, (int)(await stranger.Send("POST /auth/login", guess)).StatusCode);
        await anna.LogIn();
    }

    [Fact]
    public async Task The_world_goes_on_while_others_log_in()
    {
        await using var server = await TestServer.Start();
        var (anna, berta) = (await server.Join(), server.Stranger());
        var places = (await server.Look(step => step.World.Credentials)).Places;
        while (places.CurrentCount > 0) await places.WaitAsync();
        Task[] waiting = [anna.LogIn(), berta.Register("Berta")];
        await anna.Ask("GET /user");
        Assert.DoesNotContain(waiting, login => login.IsCompleted);
        places.Release(2);
        await Task.WhenAll(waiting);
    }

    [Fact]
    public async Task Tokens_last_a_day()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await server.Advance(86_400);
        Assert.Equal(204, (int)(await anna.Send("GET /core/time")).StatusCode);
        await server.Advance(700);
        Assert.Equal(401, (int)(await anna.Send("GET /core/time")).StatusCode);
    }

    [Fact]
    public async Task Time_goes_on_where_the_world_stopped()
    {
        await using var server = await TestServer.Start();
        await server.Advance(1_000_000);
        var anna = await server.Join();
        await using var after = await server.AfterCrash(new ManualClock());
        Assert.Equal(server.Now, after.Now);
    }

    [Fact]
    public async Task A_second_program_joins_the_open_world()
    {
        await using var server = await TestServer.Start();
        await using var second = await server.Again();
        Assert.Equal(server.Address, second.Address);
    }

    [Fact]
    public async Task A_world_whose_folder_is_gone_closes_all_the_same()
    {
        var folder = Directory.CreateTempSubdirectory("world").FullName;
        var server = await GameServer.Start(new Options { Folder = folder, Clock = new ManualClock() });
        Directory.Delete(folder, recursive: true);
        await server.DisposeAsync();
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public async Task A_social_account_brings_the_player_back()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        Assert.Equal(200, (int)(await Link(anna))["hard"]!);
        Assert.Null((await Link(anna))["hard"]);
        Assert.Equal("anna@home", (await anna.Ask("GET /user"))["fb"]!.ToString());

        var elsewhere = server.Stranger();
        Assert.StartsWith("UserDoesNotExists",
            await elsewhere.Refused("POST /auth/link/from/fb", new { token = "social:berta" }));
        elsewhere.Take(await elsewhere.Ask("POST /auth/link/from/fb", new { token = "social:anna@home" }));
        await elsewhere.LogIn();
        Assert.Equal("Anna", (await elsewhere.Ask("GET /user"))["name"]!.ToString());
    }

    [Theory]
    [InlineData(0, "Anna")]
    [InlineData(1, "Berta")]
    public async Task One_of_two_players_is_kept(int choice, string kept)
    {
        await using var server = await TestServer.Start();
        var (anna, berta) = (await server.Join("Anna"), await server.Join("Berta"));
        await Link(anna);
        var conflicts = (await Link(berta))["conflicts"]!.AsArray();
        Assert.Equal(["Anna 0", "Berta 1"], conflicts.Select(player => $"{player!["name"]} {player["select"]}"));

        await Link(berta, choice);
        await berta.LogIn();
        var user = await berta.Ask("GET /user");
        Assert.Equal((kept, "anna@home"), (user["name"]!.ToString(), user["fb"]!.ToString()));
    }

    [Fact]
    public async Task Nobody_links_a_foreign_login()
    {
        await using var server = await TestServer.Start();
        var (anna, berta) = (await server.Join("Anna"), await server.Join("Berta"));
        berta.Login = anna.Login;
        berta.Password = anna.Password;
        Assert.Equal("InvalidRequest: login or password",
            await berta.Refused("POST /auth/link/to/fb", LinkBody(berta, null)));
    }

    static Task<JsonNode> Link(TestClient player, int? select = null) =>
        player.Ask("POST /auth/link/to/fb", LinkBody(player, select));

    static object LinkBody(TestClient player, int? select) =>
        select is null ? new { token = "social:anna@home", login = player.Login, password = player.Password }
        : new { token = "social:anna@home", login = player.Login, password = player.Password, select };
}
