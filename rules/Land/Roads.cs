using System.Numerics;

namespace Ostrevalde.Rules.Land;

/// <summary>Dry and level sites for castles, and the roads between neighbours.</summary>
sealed class Roads
{
    const int Between = 8, Stray = 4, Search = 3;
    const float Room = 4 * KingdomLand.Tile, FarthestNeighbour = 15 * KingdomLand.Tile;
    const float LongestBridge = 55, Stride = 12, BeyondTheBank = 9, Shoulder = 11;

    public readonly List<Vector2> Sites = [];
    public readonly List<(Vector2 From, Vector2 To)> Bridges = [];
    public readonly Ways Ways = new(), Yards = new();
    readonly Dictionary<(Vector2, Vector2), float> efforts = [];

    public Roads()
    {
        FindSites();
        foreach (var site in Sites) Yards.Add([site, site + Vector2.UnitX], 0, 0);
        for (var i = 0; i < Sites.Count; i++)
            for (var k = i + 1; k < Sites.Count; k++)
                if (AreNeighbours(Sites[i], Sites[k])) Build(Sites[i], Sites[k]);
    }

    // A loose grid around the middle, so that everybody has neighbours. Along its edges the kingdom is wild.
    void FindSites()
    {
        const int first = KingdomLand.Edge / 2 % Between + Between, last = KingdomLand.Edge - first;
        for (var x = first; x <= last; x += Between)
            for (var y = first; y <= last; y += Between)
                if (FindSite(x, y) is { } site) Sites.Add(site);
    }

    Vector2? FindSite(int x, int y)
    {
        const int middle = KingdomLand.Edge / 2;
        var stray = new Vector2(Perlin.At(x * 0.37f, y * 0.41f), Perlin.At(x * 0.43f + 9, y * 0.39f)) - new Vector2(0.5f);
        var wish = (x, y) == (middle, middle) ? Vector2.Zero : stray * 2 * Stray;
        var (best, nearest) = ((Vector2?)null, float.MaxValue);
        for (var right = -Search; right <= Search; right++)
            for (var up = -Search; up <= Search; up++)
            {
                var place = new Vector2(x + right, y + up) * KingdomLand.Tile;
                var distance = Vector2.Distance(wish, new(right, up));
                if (distance < nearest && IsGood(place))
                {
                    best = place;
                    nearest = distance;
                }
            }
        return best;
    }

    bool IsGood(Vector2 place) =>
        Relief.ToWater(place) > 18 && Relief.ToCrest(place) > 34 && Sites.All(site => Vector2.Distance(site, place) > Room);

    /// <summary>Nobody else lies between them.</summary>
    bool AreNeighbours(Vector2 a, Vector2 b)
    {
        if (Vector2.Distance(a, b) > FarthestNeighbour) return false;
        var effort = Effort(a, b);
        return !Sites.Any(other => other != a && other != b && IsNearer(a, other, effort) && IsNearer(b, other, effort));
    }

    bool IsNearer(Vector2 a, Vector2 b, float effort) => Vector2.Distance(a, b) < effort && Effort(a, b) < effort;

    // Whoever builds a road would rather walk around water and mountains.
    float Effort(Vector2 a, Vector2 b)
    {
        if (efforts.TryGetValue((a, b), out var known)) return known;
        var length = Vector2.Distance(a, b);
        var effort = 0f;
        for (var at = 0f; at < length; at += Stride)
        {
            var place = Vector2.Lerp(a, b, at / length);
            effort += Stride * (Relief.ToWater(place) < 0 ? 5 : Relief.ToCrest(place) < 20 ? 3 : 1);
        }
        return efforts[(a, b)] = efforts[(b, a)] = effort;
    }

    void Build(Vector2 from, Vector2 to)
    {
        List<Vector2> points = [from];
        foreach (var (bank, other) in Crossings(from, to))
        {
            if (Vector2.Distance(bank, other) > LongestBridge) return;
            AddBridge(points, bank, other);
        }
        if (points.Count == 1) points.Add(Swerve(from, to));
        points.Add(to);
        var line = Ways.Bend([.. points]);
        for (var i = 0; i < line.Length; i++) line[i] = KeepDry(line[i]);
        Ways.Add(line, 2.4f, 2.4f);
    }

    /// <summary>Both banks of each water on the straight way.</summary>
    static IEnumerable<(Vector2, Vector2)> Crossings(Vector2 from, Vector2 to)
    {
        var steps = (int)Vector2.Distance(from, to) / 2;
        var first = -1;
        for (var i = 0; i < steps; i++)
        {
            var isWet = Relief.ToWater(Vector2.Lerp(from, to, (float)i / steps)) < 0;
            if (isWet && first < 0) first = i;
            if (isWet || first < 0) continue;
            yield return (Vector2.Lerp(from, to, (float)first / steps), Vector2.Lerp(from, to, (float)i / steps));
            first = -1;
        }
    }

    // It leads straight across, however the road arrives.
    void AddBridge(List<Vector2> points, Vector2 bank, Vector2 other)
    {
        var middle = (bank + other) / 2;
        var across = Uphill(other) - Uphill(bank);
        if (across.LengthSquared() < 0.5f) across = other - bank;
        across = Vector2.Normalize(across);
        var reach = 0f;
        while (reach < LongestBridge
            && (Relief.ToWater(middle + across * reach) < 0 || Relief.ToWater(middle - across * reach) < 0)) reach++;
        var half = across * (reach + 2);
        Bridges.Add((middle - half, middle + half));
        points.AddRange([middle - half - across * BeyondTheBank, middle - half, middle + half,
            middle + half + across * BeyondTheBank]);
    }

    static Vector2 Swerve(Vector2 from, Vector2 to)
    {
        var middle = (from + to) / 2;
        var way = to - from;
        return middle + new Vector2(-way.Y, way.X) * (Perlin.At(middle.X / 37, middle.Y / 37) - 0.5f) * 0.6f;
    }

    Vector2 KeepDry(Vector2 place)
    {
        var shore = Relief.ToWater(place);
        return shore > Shoulder || Bridges.Any(bridge => IsNear(bridge, place))
            ? place : place + Uphill(place) * (Shoulder - shore);
    }

    static bool IsNear((Vector2 From, Vector2 To) bridge, Vector2 place) =>
        Vector2.Distance((bridge.From + bridge.To) / 2, place) < Vector2.Distance(bridge.From, bridge.To) / 2
            + BeyondTheBank;

    /// <summary>Away from the water.</summary>
    static Vector2 Uphill(Vector2 place)
    {
        float Slope(Vector2 step) => Relief.ToWater(place + step) - Relief.ToWater(place - step);
        var way = new Vector2(Slope(new(2, 0)), Slope(new(0, 2)));
        return way == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(way);
    }
}
