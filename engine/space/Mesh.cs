using System.Runtime.InteropServices;

namespace Ostrevalde.Engine;

/// <param name="Colour">Red in the lowest byte; the highest one says how plain the surface is: 255 takes light and
/// shadow, 0 glows by itself.</param>
/// <param name="Sway">How far the wind moves this corner, in metres: more than 0 at the loose end of a flag.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 Position, Vector3 Normal, uint Colour, float Sway = 0)
{
    public static uint Pack(SKColor colour, bool glows = false) =>
        (uint)(colour.Red | colour.Green << 8 | colour.Blue << 16 | (glows ? 0 : 255 << 24));
}

/// <summary>The triangles of a model, whose front looks towards +z. Corners
/// run counter-clockwise seen from outside.</summary>
public sealed class Mesh(Vertex[] vertices, uint[] indices)
{
    public Vertex[] Vertices { get; } = vertices;
    public uint[] Indices { get; } = indices;
    public Box Box { get; } = Box.Around(vertices);
}

/// <summary>The space between two corners.</summary>
public readonly record struct Box(Vector3 Low, Vector3 High)
{
    public static readonly Box Nothing = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public Vector3 Middle => (Low + High) / 2;
    public Vector3 Half => (High - Low) / 2;

    public static Box Around(ReadOnlySpan<Vertex> vertices)
    {
        var box = Nothing;
        foreach (var vertex in vertices) box = box.With(vertex.Position);
        return box;
    }

    public Box With(Vector3 point) => new(Vector3.Min(Low, point), Vector3.Max(High, point));

    /// <summary>The upright box around this one after it was placed.</summary>
    public Box Placed(in Matrix4x4 placement)
    {
        var half = Half;
        var reach = Vector3.Abs(new(placement.M11, placement.M12, placement.M13)) * half.X
            + Vector3.Abs(new(placement.M21, placement.M22, placement.M23)) * half.Y
            + Vector3.Abs(new(placement.M31, placement.M32, placement.M33)) * half.Z;
        var middle = Vector3.Transform(Middle, placement);
        return new(middle - reach, middle + reach);
    }
}
