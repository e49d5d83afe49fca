using Ostrevalde.Game.Map;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>What a piece of land looks like. Nothing in it ever changes, so any thread may find it out.</summary>
/// <param name="Grounds">In parts, because a narrow strip of the picture needs few of them.</param>
sealed record LandShape(Mesh[] Grounds, Growth[] Growths)
{
    /// <summary>Of a piece, in metres: four tiles.</summary>
    public const float Side = 80;

    const int Parts = 2;

    [ThreadStatic] static SoftGround? cutter;
    [ThreadStatic] static List<Growth>? growths;

    public static LandShape Of((int X, int Y) piece)
    {
        var corner = new Vector2(piece.X, piece.Y) * Side;
        (growths ??= []).Clear();
        growths.AddRange(Crofts.In(piece));
        Bridges.Add(piece, growths);
        Flora.Plant(corner, growths);
        return new([.. CutGround(corner)], [.. growths]);
    }

    static IEnumerable<Mesh> CutGround(Vector2 corner)
    {
        cutter ??= new(LieAt, KingdomLand.HeightAt);
        for (var x = 0; x < Parts; x++)
            for (var y = 0; y < Parts; y++)
                yield return cutter.Make(corner + new Vector2(x, y) * (Side / Parts), Side / Parts);
    }

    /// <summary>Without its height.</summary>
    public static Lie LieAt(Vector2 place)
    {
        var wobble = 2 * Perlin.At(place.X / 7, place.Y / 7) - 1;
        return new(place, KingdomLand.ToWater(place), KingdomLand.ToRoadway(place) + wobble, KingdomLand.WoodAt(place),
            KingdomLand.DrynessAt(place));
    }
}
