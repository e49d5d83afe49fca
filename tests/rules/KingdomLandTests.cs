using System.Numerics;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Rules.Tests;

public class KingdomLandTests
{
    static readonly (int X, int Y)[] sites = [.. KingdomLand.Sites];

    [Fact]
    public void Castles_stand_dry_and_level_among_neighbours()
    {
        Assert.Contains((KingdomLand.Edge / 2, KingdomLand.Edge / 2), sites);
        foreach (var (x, y) in sites)
        {
            var place = Middle((x, y));
            Assert.True(KingdomLand.ToWater(place) > 12, $"{x} {y} is wet");
            Assert.True(KingdomLand.HeightAt(place) == 0, $"{x} {y} lies on a slope");
            Assert.True(sites.Count(other => other != (x, y) && Distance(other, (x, y)) < 14) >= 3, $"{x} {y} is lonely");
            Assert.True(sites.All(other => other == (x, y) || Distance(other, (x, y)) > 3), $"{x} {y} has no room");
        }
    }

    [Fact]
    public void Roads_lead_to_nearly_everybody()
    {
        const float step = 3;
        var (start, seen) = (new Vector2(KingdomLand.Edge / 2) * KingdomLand.Tile, new HashSet<Vector2>());
        var open = new Stack<Vector2>([start]);
        while (open.TryPop(out var place))
            if (KingdomLand.ToRoad(place) < 0 && seen.Add(place))
                foreach (var way in new Vector2[] { new(step, 0), new(-step, 0), new(0, step), new(0, -step) })
                    open.Push(place + way);
        var reached = sites.Count(site => seen.Any(place => Vector2.Distance(place, Middle(site)) < 5));
        Assert.True(reached > sites.Length * 0.9, $"only {reached} of {sites.Length}");
    }

    [Fact]
    public void There_is_room_for_all_kinds_of_finds()
    {
        var all = Enumerable.Range(0, KingdomLand.Edge * KingdomLand.Edge);
        var kinds = all.CountBy(i => KingdomLand.KindOf(i % KingdomLand.Edge, i / KingdomLand.Edge)).ToDictionary();
        foreach (var kind in Enum.GetValues<Ground>()) Assert.True(kinds[kind] > 300, $"{kind}: {kinds[kind]}");
        Assert.True(kinds[Ground.Water] + kinds[Ground.Shore] + kinds[Ground.Hill] < 2500, "too little dry land");
    }

    static Vector2 Middle((int X, int Y) tile) => new Vector2(tile.X, tile.Y) * KingdomLand.Tile;

    static double Distance((int X, int Y) a, (int X, int Y) b) => double.Hypot(a.X - b.X, a.Y - b.Y);
}
