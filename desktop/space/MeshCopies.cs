using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>A mesh on the graphics card. Triangles that sway in the wind come last.</summary>
/// <param name="Whole">The box around all, in a list like that of the others.</param>
/// <param name="Swaying">Where those are: one box for each flag.</param>
sealed record MeshCopy(uint Array, uint Corners, uint Indices, int StillCount, int Count, Box[] Whole, Box[] Swaying,
    ConcurrentQueue<MeshCopy> Forgotten)
{
    // It goes with its mesh; only the drawing thread may free what it holds.
    ~MeshCopy() => Forgotten.Enqueue(this);
}

sealed unsafe class MeshCopies(GL gl)
{
    readonly ConditionalWeakTable<Mesh, MeshCopy> copies = [];
    readonly ConcurrentQueue<MeshCopy> forgotten = [];

    /// <summary>Holds the instances of the draw call that comes next.</summary>
    public uint InstanceBuffer { get; } = gl.GenBuffer();

    public MeshCopy this[Mesh mesh] => copies.TryGetValue(mesh, out var copy) ? copy : Add(mesh);

    public void Draw(MeshCopy copy, int first, int count, int firstIndex, int indexCount)
    {
        if (count == 0 || indexCount == 0) return;
        gl.BindVertexArray(copy.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, InstanceBuffer);
        for (uint row = 0; row < 4; row++)
            gl.Attribute<Instance>(4 + row, 4, first * sizeof(Instance) + (int)row * 16, isPerInstance: true);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)indexCount, DrawElementsType.UnsignedInt,
            (void*)(firstIndex * sizeof(uint)), (uint)count);
    }

    MeshCopy Add(Mesh mesh)
    {
        while (forgotten.TryDequeue(out var old)) Delete(old);
        var (still, swaying) = Divide(mesh);
        var copy = new MeshCopy(gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer(), still.Length, mesh.Indices.Length,
            [mesh.Box], FindSwaying(mesh, swaying), forgotten);
        gl.BindVertexArray(copy.Array);
        gl.Fill<uint>(BufferTargetARB.ElementArrayBuffer, copy.Indices,
            swaying.Length == 0 ? still : [.. still, .. swaying]);
        gl.Fill<Vertex>(BufferTargetARB.ArrayBuffer, copy.Corners, mesh.Vertices);
        gl.Attribute<Vertex>(0, 3, 0);
        gl.Attribute<Vertex>(1, 3, 12);
        gl.Attribute<Vertex>(2, 4, 24, isBytes: true);
        gl.Attribute<Vertex>(3, 1, 28);
        copies.Add(mesh, copy);
        return copy;
    }

    void Delete(MeshCopy copy)
    {
        gl.DeleteVertexArray(copy.Array);
        gl.DeleteBuffer(copy.Corners);
        gl.DeleteBuffer(copy.Indices);
    }

    static (uint[] Still, uint[] Swaying) Divide(Mesh mesh)
    {
        if (!Array.Exists(mesh.Vertices, corner => corner.Sway > 0)) return (mesh.Indices, []);
        var (still, swaying) = (new List<uint>(mesh.Indices.Length), new List<uint>());
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var triangle = mesh.Indices.AsSpan(i, 3);
            var sways = mesh.Vertices[triangle[0]].Sway + mesh.Vertices[triangle[1]].Sway
                + mesh.Vertices[triangle[2]].Sway > 0;
            (sways ? swaying : still).AddRange(triangle);
        }
        return ([.. still], [.. swaying]);
    }

    // Triangles of one flag follow each other and lie close together.
    static Box[] FindSwaying(Mesh mesh, uint[] indices)
    {
        const float apart = 1;
        var boxes = new List<Box>();
        for (var i = 0; i < indices.Length; i += 3)
        {
            var box = Box.Nothing;
            foreach (var corner in indices.AsSpan(i, 3))
            {
                var sway = new Vector3(mesh.Vertices[corner].Sway);
                box = box.With(mesh.Vertices[corner].Position - sway).With(mesh.Vertices[corner].Position + sway);
            }
            if (boxes.Count > 0 && Vector3.Distance(boxes[^1].Middle, box.Middle) < apart)
                boxes[^1] = boxes[^1].With(box.Low).With(box.High);
            else boxes.Add(box);
        }
        return [.. boxes];
    }
}
