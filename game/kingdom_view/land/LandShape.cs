using Ostrevalde.Game.Map;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>What a piece of land looks like. Nothing in it ever changes, so any thread may find it out.</summary>
sealed record LandShape(Mesh Ground, Growth[] Growths)
{
    /// <summary>Of a piece, in metres: four tiles.</summary>
    public const float Side = 80;

    [ThreadStatic] static SoftGround? cutter;
    [ThreadStatic] static List<Growth>? growths;

    public static LandShape Of((int X, int Y) piece)
    {
        var corner = new Vector2(piece.X, piece.Y) * Side;
        (growths ??= []).Clear();
        growths.AddRange(Crofts.In(piece));
        Bridges.Add(piece, growths);
        Flora.Plant(corner, growths);
        return new((cutter ??= new(LieAt, KingdomLand.HeightAt)).Make(corner, Side), [.. growths]);
    }

    /// <summary>Without its height.</summary>
    public static Lie LieAt(Vector2 place)
    {
        var wobble = 2 * Perlin.At(place.X / 7, place.Y / 7) - 1;
        return new(place, KingdomLand.ToWater(place), KingdomLand.ToRoad(place) + wobble, KingdomLand.WoodAt(place),
            KingdomLand.DrynessAt(place));
    }
}
