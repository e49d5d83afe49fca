namespace Ostrevalde.Engine;

/// <summary>A row of equal flat pieces from one point to another, all looking along the line: the way of a march.</summary>
/// <param name="piece">Its front, towards +z, shows where the line leads.</param>
/// <param name="spacing">From one piece to the next, in metres.</param>
public sealed class GroundLine(Mesh piece, float spacing) : Component
{
    readonly List<Solid> pieces = [];
    SKColor tint;

    public SKColor Tint
    {
        get => tint;
        set
        {
            tint = value;
            foreach (var solid in pieces) solid.Tint = value;
        }
    }

    /// <summary>In the frame of its object. A line shorter than one piece still has one.</summary>
    public void Draw(Vector3 from, Vector3 to)
    {
        var (way, count) = (to - from, Math.Max(1, (int)(Vector3.Distance(from, to) / spacing + 0.5f)));
        var turn = Transform.Facing(way with { Y = 0 });
        while (pieces.Count < count)
            pieces.Add(Object.Place("Piece").Add(new Solid(piece) { CastsShadow = false, Tint = tint }));
        for (var i = 0; i < pieces.Count; i++)
        {
            pieces[i].IsActive = i < count;
            pieces[i].Transform.LocalPosition = from + way * ((i + 0.5f) / count);
            pieces[i].Transform.LocalRotation = turn;
        }
    }
}
