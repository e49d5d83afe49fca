using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>A mesh on the graphics card. Triangles that sway in the wind come last.</summary>
/// <param name="Swaying">Where those are: one box for each flag.</param>
sealed record MeshCopy(uint Array, int StillCount, int Count, Box[] Swaying);

sealed unsafe class MeshCopies(GL gl)
{
    readonly ConditionalWeakTable<Mesh, MeshCopy> copies = [];

    /// <summary>Holds the instances of the draw call that comes next.</summary>
    public uint InstanceBuffer { get; } = gl.GenBuffer();

    public MeshCopy this[Mesh mesh] => copies.TryGetValue(mesh, out var copy) ? copy : Add(mesh);

    public void Draw(MeshCopy copy, int first, int count, int firstIndex, int indexCount)
    {
        if (count == 0 || indexCount == 0) return;
        gl.BindVertexArray(copy.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, InstanceBuffer);
        for (uint row = 0; row < 4; row++) gl.Attribute<Instance>(4 + row, 4, first * sizeof(Instance) + (int)row * 16, isPerInstance: true);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)indexCount, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(uint)), (uint)count);
    }

    MeshCopy Add(Mesh mesh)
    {
        var triangles = mesh.Indices.Chunk(3).ToLookup(triangle => triangle.Any(corner => mesh.Vertices[corner].Sway > 0));
        var still = triangles[false].SelectMany(triangle => triangle).ToArray();
        var copy = new MeshCopy(gl.GenVertexArray(), still.Length, mesh.Indices.Length, [.. FindSwaying(mesh, triangles[true])]);
        gl.BindVertexArray(copy.Array);
        gl.Fill<uint>(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer(), [.. still, .. triangles[true].SelectMany(triangle => triangle)]);
        gl.Fill<Vertex>(BufferTargetARB.ArrayBuffer, gl.GenBuffer(), mesh.Vertices);
        gl.Attribute<Vertex>(0, 3, 0);
        gl.Attribute<Vertex>(1, 3, 12);
        gl.Attribute<Vertex>(2, 4, 24, isBytes: true);
        gl.Attribute<Vertex>(3, 1, 28);
        copies.Add(mesh, copy);
        return copy;
    }

    // Triangles of one flag follow each other and lie close together.
    static List<Box> FindSwaying(Mesh mesh, IEnumerable<uint[]> triangles)
    {
        const float apart = 1;
        var boxes = new List<Box>();
        foreach (var triangle in triangles)
        {
            var box = Box.Nothing;
            foreach (var corner in triangle)
            {
                var sway = new Vector3(mesh.Vertices[corner].Sway);
                box = box.With(mesh.Vertices[corner].Position - sway).With(mesh.Vertices[corner].Position + sway);
            }
            if (boxes.Count > 0 && Vector3.Distance(boxes[^1].Middle, box.Middle) < apart) boxes[^1] = boxes[^1].With(box.Low).With(box.High);
            else boxes.Add(box);
        }
        return boxes;
    }
}
