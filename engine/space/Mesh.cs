using System.Runtime.InteropServices;

namespace Ostrevalde.Engine;

/// <param name="Colour">Red in the lowest byte; the highest one says how plain the surface is: 255 takes light and shadow, 0 glows by itself.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 Position, Vector3 Normal, uint Colour);

/// <summary>The triangles of a model. Corners run counter-clockwise seen from outside.</summary>
public sealed record Mesh(Vertex[] Vertices, uint[] Indices);
