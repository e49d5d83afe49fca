using System.Numerics;

namespace Ostrevalde.Rules.Land;

/// <summary>What a tile mostly is.</summary>
public enum Ground { Meadow, Heath, Wood, Hill, Road, Shore, Water }

/// <summary>The land of a kingdom, the same for all who place things on it and for all who draw it.</summary>
/// <remarks>Places are in metres; the middle of tile (x, y) lies at (x, y) times <see cref="Tile"/>.</remarks>
public static class KingdomLand
{
    /// <summary>Tiles to a side.</summary>
    public const int Edge = 120;

    /// <summary>The side of a tile, in metres.</summary>
    public const float Tile = 20;

    const float CastleYard = 10.8f, ForkRoom = 7, Foot = 45;

    static readonly Roads roads = new();
    static readonly Matrix3x2 meadowTurn = Matrix3x2.CreateRotation(-0.6f);

    /// <summary>Tiles made for castles: dry, level and joined by roads. The middle of the kingdom is one of them.</summary>
    public static IReadOnlyList<(int X, int Y)> Sites { get; } =
        [.. roads.Sites.Select(site => ((int)MathF.Round(site.X / Tile), (int)MathF.Round(site.Y / Tile)))];

    /// <summary>Where a road crosses water: both ends, in metres.</summary>
    public static IReadOnlyList<(Vector2 From, Vector2 To)> Bridges => roads.Bridges;

    public static bool Contains(int[] place) => place is [>= 0 and < Edge, >= 0 and < Edge];

    public static Ground KindOf(int x, int y)
    {
        var place = new Vector2(x, y) * Tile;
        return ToWater(place) < 0 ? Ground.Water
            : ToWater(place) < 13 ? Ground.Shore
            : HeightAt(place) > 1.2f ? Ground.Hill
            : ToRoad(place) < 4 ? Ground.Road
            : WoodAt(place) > 0.5f ? Ground.Wood
            : DrynessAt(place) > 0.56f ? Ground.Heath : Ground.Meadow;
    }

    /// <summary>Whether something may stand there without getting wet, sliding down or blocking a road.</summary>
    public static bool IsOpen(int x, int y) => KindOf(x, y) is Ground.Meadow or Ground.Heath or Ground.Wood;

    /// <summary>An army may also rest on a road.</summary>
    public static bool HasRoomForCamp(int x, int y) => IsOpen(x, y) || KindOf(x, y) == Ground.Road;

    public static bool HasRoomForCastle(int x, int y) => IsOpen(x, y) || Sites.Contains((x, y));

    /// <summary>In metres to the shore; below 0 in the water.</summary>
    public static float ToWater(Vector2 place) => Relief.ToWater(place);

    /// <summary>In metres to the edge of the nearest road or castle yard; below 0 on it.</summary>
    public static float ToRoad(Vector2 place) => Math.Min(roads.Ways.DistanceTo(place), ToSite(place) - CastleYard);

    /// <summary>The same for whoever draws it: forks are filled, or splinters of meadow would stand in them.</summary>
    public static float ToRoadway(Vector2 place) =>
        Math.Min(roads.Ways.DistanceToJoined(place, ForkRoom), ToSite(place) - CastleYard);

    /// <summary>Above a half there are trees.</summary>
    public static float WoodAt(Vector2 place)
    {
        var cell = place / Tile;
        var noise = Perlin.At(cell.X / 8 + 3, cell.Y / 8) * 0.7f + Perlin.At(cell.X / 2.6f, cell.Y / 2.6f + 9) * 0.3f;
        var foothills = Math.Clamp(1 - (Relief.ToCrest(place) - 20) / Foot, 0, 1) * 0.4f;
        return noise + foothills - 0.065f - Math.Clamp(2 - ToSite(place) / 30, 0, 1) * 0.4f;
    }

    /// <summary>From lush meadows at 0 to heath at 1.</summary>
    public static float DrynessAt(Vector2 place)
    {
        // Along the tiles the noise has straight lines.
        var cell = Vector2.Transform(place / Tile, meadowTurn);
        return Perlin.At(cell.X / 6 + 40, cell.Y / 6 + 7) * 0.75f + Perlin.At(cell.X / 2.4f, cell.Y / 2.4f + 30) * 0.25f;
    }

    /// <summary>In metres. Hills sink where something stands, flows or leads.</summary>
    public static float HeightAt(Vector2 place)
    {
        var crest = 1 - Relief.ToCrest(place) / (20 + 12 * Perlin.At(place.X / 30, place.Y / 30));
        if (crest <= 0) return 0;
        var room = Math.Min(Math.Min(ToSite(place) - 15, ToWater(place) - 9), roads.Ways.DistanceTo(place) - 7);
        return crest * (9 + 17 * Perlin.At(place.X / 17, place.Y / 17)) * Math.Clamp(room / 16, 0, 1);
    }

    static float ToSite(Vector2 place) => roads.Yards.DistanceTo(place);
}
