using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>What the land is like at one place.</summary>
/// <param name="Shore">Metres to the water; below 0 in it.</param>
/// <param name="Road">Metres to the edge of a road; below 0 on it.</param>
readonly record struct Lie(Vector2 At, float Shore, float Road, float Wood, float Dry, float Height)
{
    /// <param name="height">Of the ground as it is drawn, which is level within a facet.</param>
    public static Lie Of(Vector2 place, float height)
    {
        var wobble = 2 * Perlin.At(place.X / 7, place.Y / 7) - 1;
        return new(place, KingdomLand.ToWater(place), KingdomLand.ToRoad(place) + wobble, KingdomLand.WoodAt(place), KingdomLand.DrynessAt(place), height);
    }

    public static Lie Between(in Lie a, in Lie b, float share) => new(Vector2.Lerp(a.At, b.At, share), float.Lerp(a.Shore, b.Shore, share),
        float.Lerp(a.Road, b.Road, share), float.Lerp(a.Wood, b.Wood, share), float.Lerp(a.Dry, b.Dry, share), float.Lerp(a.Height, b.Height, share));
}
