using System.Net;

namespace Ostrevalde.Desktop.Tests;

public sealed class LocalServerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("home").FullName;

    string World => Path.Combine(folder, "world");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task It_gets_another_chance_when_it_could_not_start()
    {
        File.WriteAllText(World, "no folder");
        using var server = new LocalServer(World);
        await server.Find();
        Assert.Null(server.Times);
        Assert.EndsWith(":9", server.Address);
        Assert.Contains(World, server.Fault);

        File.Delete(World);
        await server.Find();
        Assert.DoesNotContain(":9/", server.Address + "/");
        Assert.Null(server.Fault);
    }

    [Fact]
    public async Task The_world_goes_on_when_the_program_that_had_it_open_ends()
    {
        using var second = await Join();
        await second.Find();
        Assert.NotEmpty(second.Address);
        Assert.NotNull(second.Times);
    }

    async Task<LocalServer> Join()
    {
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        using var first = new LocalServer(World);
        await first.Find();
        var address = first.Address;
        var second = new LocalServer(World);
        await second.Find();
        Assert.Equal(address, second.Address);
        Assert.Null(second.Times);
        return second;
    }
}
