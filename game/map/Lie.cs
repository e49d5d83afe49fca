namespace Ostrevalde.Game.Map;

/// <summary>What the land is like at one place.</summary>
/// <param name="Shore">Metres to the water; below 0 in it.</param>
/// <param name="Road">Metres to the edge of a road; below 0 on it.</param>
/// <param name="Wood">Above a half there are trees.</param>
/// <param name="Dry">From lush meadows at 0 to heath at 1.</param>
readonly record struct Lie(Vector2 At, float Shore, float Road, float Wood, float Dry, float Height = 0)
{
    public static Lie Between(in Lie a, in Lie b, float share) =>
        new(Vector2.Lerp(a.At, b.At, share), float.Lerp(a.Shore, b.Shore, share),
            float.Lerp(a.Road, b.Road, share), float.Lerp(a.Wood, b.Wood, share), float.Lerp(a.Dry, b.Dry, share),
                float.Lerp(a.Height, b.Height, share));
}
