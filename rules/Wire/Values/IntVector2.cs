using System.Numerics;

namespace Ostrevalde.Rules.Wire;

/// <summary>A tile on one of the maps. On the wire it is an array of two numbers.</summary>
public class IntVector2(int x, int y) : IEquatable<IntVector2>
{
    public readonly int x = x, y = y;

    public IntVector2() : this(0, 0) { }

    public IntVector2(int[]? arr) : this(0, 0) =>
        (x, y) = arr is [var first, var second]
            ? (first, second) : throw new ArgumentException($"Invalid array: {arr?.Length}");

    public static IntVector2 GetRandom(IntVector2 range, Random chance) => new(chance.Next(range.x), chance.Next(range.y));

    /// <summary>A king's moves on a chessboard.</summary>
    public static int GridDistance(IntVector2 first, IntVector2 second) =>
        Math.Max(Math.Abs(first.x - second.x), Math.Abs(first.y - second.y));
    public static float Distance(IntVector2 first, IntVector2 second) => MathF.Sqrt(SqrDistance(first, second));
    public static float SqrDistance(IntVector2 first, IntVector2 second) => (second - first).ToVector2().LengthSquared();

    public static bool IsBetween(IntVector2 point, IntVector2 leftBottom, IntVector2 rightTop) =>
        leftBottom.x <= point.x && point.x <= rightTop.x && leftBottom.y <= point.y && point.y <= rightTop.y;

    public static IntVector2 Lerp(IntVector2 from, IntVector2 to, float t) =>
        RoundToInt(Math.Clamp(t, 0, 1) * (to - from).ToVector2() + from.ToVector2());
    public static IntVector2 RoundToInt(Vector2 place) => new((int)MathF.Round(place.X), (int)MathF.Round(place.Y));

    public static IntVector2 operator +(IntVector2 first, IntVector2 second) => new(first.x + second.x, first.y + second.y);
    public static IntVector2 operator -(IntVector2 first, IntVector2 second) => new(first.x - second.x, first.y - second.y);
    public static IntVector2 operator *(IntVector2 place, int mul) => new(place.x * mul, place.y * mul);
    public static IntVector2 operator /(IntVector2 place, int div) => div == 0 ? new() : new(place.x / div, place.y / div);

    public static bool operator ==(IntVector2? left, IntVector2? right) => Equals(left, right);
    public static bool operator !=(IntVector2? left, IntVector2? right) => !Equals(left, right);
    public bool Equals(IntVector2? other) => other is not null && x == other.x && y == other.y;
    public override bool Equals(object? obj) => obj?.GetType() == typeof(IntVector2) && Equals((IntVector2)obj);
    public override int GetHashCode() => unchecked(x * 397) ^ y;

    public IntVector2 Clone() => new(x, y);
    public int[] ToArray() => [x, y];
    public Vector2 ToVector2() => new(x, y);
    public override string ToString() => $"x: {x}, y: {y}";
    public string ToShortString() => $"{x},{y}";
}

public readonly record struct IntBounds(IntVector2 origin, IntVector2 size)
{
    public bool Overlaps(IntBounds other) =>
        origin.x < other.origin.x + other.size.x && other.origin.x < origin.x + size.x
            && origin.y < other.origin.y + other.size.y && other.origin.y < origin.y + size.y;

    public override string ToString() => $"origin: {origin}, size: {size}";
}
