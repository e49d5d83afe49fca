using Ostrevalde.Server.Living;
using Ostrevalde.Server.Map;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Tests;

public class LivingTests
{
    static Task<int> Moving(TestServer server, TestClient player) => server.Look(step =>
    {
        var castle = step.World.Players.All.First(other => !other.LivesHere).Castle;
        return step.World.Marches.All.Count(march => !march.IsWaiting && Math.Min(Places.Distance(march.Origin, castle), Places.Distance(march.Target, castle)) <= 12);
    });

    [Fact]
    public async Task WhoeverLooksSeesSomethingMoveWithinAMinute()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Join();
        using var socket = await server.Listen(anna);
        await server.Advance(60);
        Assert.InRange(await Moving(server, anna), 2, 6);
        for (var minute = 0; minute < 10; minute++)
        {
            await server.Advance(60);
            Assert.InRange(await Moving(server, anna), 1, 8);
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
        Assert.Contains(await anna.Scan(), field => field.Entity is >= ScanField.Types.Entity.Monster1 and <= ScanField.Types.Entity.Monster5);
    }

    [Fact]
    public async Task OnlyAGrownAndUnprotectedCastleIsRaidedAndNotTooOften()
    {
        await using var server = await TestServer.Start(quiet: true);
        await server.Join();
        await server.Do(step => step.World.Players.All.Where(player => !player.LivesHere).ToList().ForEach(player => step.FindPlayer(player.Id)!.Buffs.Clear()));
        Assert.Equal(0, await RaidsOf(server, hours: 3));
        await server.Do(step =>
        {
            var player = step.FindPlayer(step.World.Names.PlayerOf("Anna")!)!;
            Career.Lead(player, 5);
            player.Town.Stocks["food"] = 100_000;
        });
        Assert.Equal(1, await RaidsOf(server, hours: 12));
        Assert.InRange(await server.Look(step => step.FindPlayer(step.World.Names.PlayerOf("Anna")!)!.Town.Stocks["food"]), 50_000, 200_000);
    }

    static async Task<int> RaidsOf(TestServer server, int hours)
    {
        for (var i = 0; i < hours * 12; i++) await server.Advance(300);
        return await server.Look(step => step.FindPlayer(step.World.Names.PlayerOf("Anna")!)!.RaidsEver);
    }
}
