namespace Ostrevalde.Server.Tests;

public class AccountTests
{
    [Fact]
    public async Task APlayerJoinsAndComesBackAfterACrash()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join("Anna", "elf");
        await using var after = await server.AfterCrash();
        var again = after.Stranger();
        (again.Login, again.Password, again.Token) = (anna.Login, anna.Password, anna.Token);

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
    public async Task SomeAccountsAreRefused(string name, string race, string refusal)
    {
        await using var server = await TestServer.Start();
        await server.Join("Anna");
        Assert.Equal(refusal, await server.Stranger().Refused("POST /auth/register", new { race, name }));
    }

    [Fact]
    public async Task PasswordsCannotBeGuessed()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        var wrong = new { login = anna.Login, password = "wrong" };
        for (int i = 0; i < 10; i++) Assert.Equal(401, (int)(await anna.Send("POST /auth/login", wrong)).StatusCode);
        Assert.StartsWith("MissingPermission", await anna.Refused("POST /auth/login", new { login = anna.Login, password = anna.Password }));
        await server.Advance(61);
        await anna.LogIn();
    }

    [Fact]
    public async Task TokensLastADay()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await server.Advance(86_400);
        Assert.Equal(204, (int)(await anna.Send("GET /core/time")).StatusCode);
        await server.Advance(700);
        Assert.Equal(401, (int)(await anna.Send("GET /core/time")).StatusCode);
    }
}
