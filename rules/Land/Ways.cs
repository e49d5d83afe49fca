using System.Numerics;

namespace Ostrevalde.Rules.Land;

/// <summary>Rivers, roads or crests: bent lines, of which only the near ones are asked for their distance.</summary>
sealed class Ways
{
    /// <summary>Farther than this nobody needs to know, in metres.</summary>
    public const float Reach = 100;

    const float Cell = 80;
    const int Cells = 40, Before = 5;

    readonly List<Piece>[] cells = new List<Piece>[Cells * Cells];

    int lines;

    readonly record struct Piece(int Line, Vector2 From, Vector2 Way, float Width, float Widens)
    {
        public float DistanceTo(Vector2 place)
        {
            var to = place - From;
            var share = Math.Clamp(Vector2.Dot(to, Way) / Way.LengthSquared(), 0, 1);
            return Vector2.Distance(to, Way * share) - Width - Widens * share;
        }
    }

    /// <param name="from">Half of the width where the line begins.</param>
    /// <param name="to">And where it ends.</param>
    public void Add(Vector2[] line, float from, float to)
    {
        lines++;
        var widens = (to - from) / (line.Length - 1);
        for (var i = 1; i < line.Length; i++)
            if (line[i] != line[i - 1])
                Add(new Piece(lines, line[i - 1], line[i] - line[i - 1], from + widens * (i - 1), widens));
    }

    /// <summary>In metres to the edge of the nearest line; below 0 on it.</summary>
    public float DistanceTo(Vector2 place)
    {
        var nearest = Reach;
        if (cells[CellOf(place.X) * Cells + CellOf(place.Y)] is not { } near) return nearest;
        foreach (var piece in near) nearest = Math.Min(nearest, piece.DistanceTo(place));
        return nearest;
    }

    /// <summary>The same, but where two lines part they leave no gap until there is some room between them.</summary>
    public float DistanceToJoined(Vector2 place, float room)
    {
        var nearest = Reach;
        var other = Reach;
        var line = 0;
        if (cells[CellOf(place.X) * Cells + CellOf(place.Y)] is not { } near) return nearest;
        foreach (var piece in near)
        {
            var distance = piece.DistanceTo(place);
            if (piece.Line == line) nearest = Math.Min(nearest, distance);
            else if (distance >= nearest) other = Math.Min(other, distance);
            else (other, nearest, line) = (nearest, distance, piece.Line);
        }
        var closeness = Math.Max(room - (other - nearest), 0);
        return nearest - closeness * closeness / (4 * room);
    }

    void Add(Piece piece)
    {
        var room = new Vector2(Reach + piece.Width);
        var to = piece.From + piece.Way;
        var (low, high) = (Vector2.Min(piece.From, to) - room, Vector2.Max(piece.From, to) + room);
        for (var x = CellOf(low.X); x <= CellOf(high.X); x++)
            for (var y = CellOf(low.Y); y <= CellOf(high.Y); y++) (cells[x * Cells + y] ??= []).Add(piece);
    }

    static int CellOf(float at) => Math.Clamp((int)MathF.Floor(at / Cell) + Before, 0, Cells - 1);

    /// <summary>A soft line through all points.</summary>
    public static Vector2[] Bend(params Vector2[] points)
    {
        const int steps = 8;
        Vector2 At(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
        return [.. Enumerable.Range(0, (points.Length - 1) * steps + 1).Select(i =>
        {
            var (k, t) = (i / steps, i % steps / (float)steps);
            var (a, b, c, d) = (At(k - 1), At(k), At(k + 1), At(k + 2));
            return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
        })];
    }
}
