using Ostrevalde.Server.Living;
using Ostrevalde.Server.Map;
using Ostrevalde.Server.State;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Tests;

public class LivingTests
{
    static Task<int> Moving(TestServer server, TestClient player) => server.Look(step =>
    {
        var castle = step.World.Players.All.First(other => !other.LivesHere).Castle;
        return step.World.Marches.All.Count(march => !march.IsWaiting && march.Rest(step.Now) is var (from, to)
            && Places.FromWay(castle, from, to) <= 12);
    });

    [Fact]
    public async Task WhoeverLooksSeesSomethingMoveWithinAMinute()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        using var socket = await server.Listen(anna);
        while (!await server.Look(step => Anna(step).NextLook > step.Now)) await Task.Yield();
        await server.Advance(60);
        Assert.InRange(await Moving(server, anna), 2, 10);
        for (var minute = 0; minute < 10; minute++)
        {
            await server.Advance(60);
            Assert.InRange(await Moving(server, anna), 1, 10);
        }
    }

    [Fact]
    public async Task AMonthWithoutAnybodyPassesQuietly()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        await server.Advance(30 * 86_400);
        Assert.Equal(0, await server.Look(step => step.World.Marches.All.Count()));
        await anna.LogIn();
        Assert.Contains(await anna.Scan(),
            field => field.Entity is >= ScanField.Types.Entity.Monster1 and <= ScanField.Types.Entity.Monster5);
    }

    [Fact]
    public async Task OnlyAGrownAndUnprotectedCastleIsRaidedAndNotTooOften()
    {
        await using var server = await TestServer.Start();
        await server.Join();
        Assert.Equal(0, await Raid(server));
        await server.Do(step => Career.Lead(Anna(step), 5));
        Assert.Equal(0, await Raid(server));
        await server.Do(step => Anna(step).Buffs.Clear());
        Assert.Equal(1, await Raid(server));
        await server.Advance(23 * 3600);
        Assert.Equal(0, await Raid(server));
        await server.Advance(3600);
        Assert.Equal(1, await Raid(server));
        Assert.False(await server.Look(step => Anna(step).Town.LastDefeat.HasValue));
    }

    static Player Anna(Step step) => step.FindPlayer(step.World.Names.PlayerOf("Anna")!)!;

    /// <summary>Everybody would like to.</summary>
    static Task<int> Raid(TestServer server) => server.Look(step =>
        step.World.Players.All.Where(player => player.LivesHere).ToArray()
            .Count(player => Raids.Try(step, step.FindPlayer(player.Id)!)));
}
