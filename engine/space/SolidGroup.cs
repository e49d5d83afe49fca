using System.Runtime.InteropServices;

namespace Ostrevalde.Engine;

/// <summary>A placed mesh as the graphics card wants it: the rows of a matrix, and a tint.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, Vector4 Tint)
{
    /// <summary>The upright box around a part of the mesh.</summary>
    public Box Place(in Box box) => box.Placed(new(X.X, Y.X, Z.X, 0, X.Y, Y.Y, Z.Y, 0, X.Z, Y.Z, Z.Z, 0, X.W, Y.W, Z.W, 1));
}

/// <summary>All solids that share a mesh and are drawn together.</summary>
public sealed class SolidGroup(Mesh mesh, bool castsShadow, bool moves)
{
    readonly List<Solid> solids = [];
    readonly List<Instance> instances = [];
    readonly List<Box> boxes = [];

    public Mesh Mesh => mesh;
    public bool CastsShadow => castsShadow;
    public bool Moves => moves;
    public ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(instances);
    public ReadOnlySpan<Box> Boxes => CollectionsMarshal.AsSpan(boxes);

    internal void Add(Solid solid)
    {
        solid.Group = this;
        solid.Index = solids.Count;
        var place = solid.Placement;
        var tint = new Vector4(solid.Tint.Red, solid.Tint.Green, solid.Tint.Blue, solid.Tint.Alpha) / 255;
        solids.Add(solid);
        instances.Add(new(new(place.M11, place.M21, place.M31, place.M41), new(place.M12, place.M22, place.M32, place.M42),
            new(place.M13, place.M23, place.M33, place.M43), tint));
        boxes.Add(mesh.Box.Placed(place));
    }

    // The last one takes the free place.
    internal void Remove(Solid solid)
    {
        var index = solid.Index;
        var last = solids.Count - 1;
        solids[index] = solids[last];
        instances[index] = instances[last];
        boxes[index] = boxes[last];
        solids[index].Index = index;
        solids.RemoveAt(last);
        instances.RemoveAt(last);
        boxes.RemoveAt(last);
        solid.Group = null;
    }
}
