namespace Ostrevalde.Engine;

/// <summary>A row of equal flat pieces from one point to another, all looking along the line: the way of a march.</summary>
/// <param name="spacing">From one piece to the next, in metres.</param>
public sealed class GroundLine(float spacing) : Component
{
    readonly List<Solid> pieces = [];

    /// <summary>In the frame of its object. A line shorter than one piece still has one.</summary>
    /// <param name="piece">Its front shows where the line leads.</param>
    public void Draw(Mesh piece, Vector3 from, Vector3 to)
    {
        var way = to - from;
        var count = Math.Max(1, (int)(Vector3.Distance(from, to) / spacing + 0.5f));
        var turn = Transform.Facing(way with { Y = 0 });
        while (pieces.Count < count) pieces.Add(Object.Place("Piece").Add(new Solid { CastsShadow = false }));
        for (var i = 0; i < pieces.Count; i++)
        {
            pieces[i].Mesh = piece;
            pieces[i].IsActive = i < count;
            pieces[i].Transform.LocalPosition = from + way * ((i + 0.5f) / count);
            pieces[i].Transform.LocalRotation = turn;
        }
    }
}
