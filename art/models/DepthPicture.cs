using System.Buffers;

namespace Ostrevalde.Art;

/// <summary>Keeps for every pixel the nearest triangle's number, from 1, and its
/// depth, which grows towards the viewer.</summary>
readonly struct DepthPicture : IDisposable
{
    readonly Vector2 middle;
    readonly int width, height;

    /// <summary>Looks without perspective and fits all points into the picture.</summary>
    /// <param name="metres">Shows a square of this size around the origin instead; it stands in the lower part.</param>
    public DepthPicture(Mesh mesh, Vector3 toward, int width, int height, float margin, float? metres = null)
    {
        Toward = toward;
        this.width = width;
        this.height = height;
        Right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, toward));
        Up = Vector3.Cross(toward, Right);
        Ids = ArrayPool<int>.Shared.Rent(width * height);
        Depths = ArrayPool<float>.Shared.Rent(width * height);
        Ids.AsSpan(0, width * height).Clear();

        var (low, high) = metres is { } size ? (new(-size / 2, -size * 0.3f), new(size / 2, size * 0.7f)) : Extent(mesh);
        middle = (low + high) / 2;
        Scale = (1 - margin) * MathF.Min(width / (high.X - low.X), height / (high.Y - low.Y));
        Fill(mesh);
    }

    public Vector3 Right { get; }
    public Vector3 Up { get; }
    public Vector3 Toward { get; }
    public int[] Ids { get; }
    public float[] Depths { get; }

    /// <summary>Pixels to a metre.</summary>
    public float Scale { get; }

    /// <summary>Where a point lies in the picture, and how near it is.</summary>
    public Vector3 Place(Vector3 at)
    {
        var flat = (Flat(at) - middle) * Scale;
        return new(width / 2f + flat.X, height / 2f - flat.Y, Vector3.Dot(at, Toward));
    }

    public Vector3 Point(float x, float y, float depth)
    {
        var flat = new Vector2(x - width / 2f, height / 2f - y) / Scale + middle;
        return Right * flat.X + Up * flat.Y + Toward * depth;
    }

    public void Dispose()
    {
        ArrayPool<int>.Shared.Return(Ids);
        ArrayPool<float>.Shared.Return(Depths);
    }

    (Vector2 Low, Vector2 High) Extent(Mesh mesh)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in mesh.Vertices)
        {
            var flat = Flat(vertex.Position);
            low = Vector2.Min(low, flat);
            high = Vector2.Max(high, flat);
        }
        return (low, high);
    }

    Vector2 Flat(Vector3 at) => new(Vector3.Dot(at, Right), Vector3.Dot(at, Up));

    void Fill(Mesh mesh)
    {
        var (vertices, indices) = (mesh.Vertices, mesh.Indices);
        for (var i = 0; i < indices.Length; i += 3)
            Fill(i / 3 + 1, Place(vertices[indices[i]].Position), Place(vertices[indices[i + 1]].Position),
                Place(vertices[indices[i + 2]].Position));
    }

    void Fill(int id, Vector3 a, Vector3 b, Vector3 c)
    {
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        // Seen from behind.
        if (area >= -1e-6f) return;
        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))),
            last = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)));
        int top = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))),
            bottom = Math.Min(height - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        // Shares of the corners a and b change evenly along a row.
        var stepA = (b.Y - c.Y) / area;
        var stepB = (c.Y - a.Y) / area;
        for (var y = top; y <= bottom; y++)
        {
            float px = left + 0.5f, py = y + 0.5f;
            var shareA = ((b.X - px) * (c.Y - py) - (b.Y - py) * (c.X - px)) / area;
            var shareB = ((c.X - px) * (a.Y - py) - (c.Y - py) * (a.X - px)) / area;
            for (var x = left; x <= last; x++, shareA += stepA, shareB += stepB)
            {
                if (shareA < 0 || shareB < 0 || shareA + shareB > 1) continue;
                var depth = shareA * a.Z + shareB * b.Z + (1 - shareA - shareB) * c.Z;
                var at = y * width + x;
                if (Ids[at] != 0 && Depths[at] >= depth) continue;
                Ids[at] = id;
                Depths[at] = depth;
            }
        }
    }
}
