using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Shows four by four tiles of land with all that grows there. It is used
/// again for another place when the view has gone on.</summary>
sealed class LandPiece : Component
{
    readonly List<Solid> grounds = [], solids = [];
    Growth[] growths = [];

    public void Show(LandShape shape, Dictionary<(int X, int Y), float> taken)
    {
        while (grounds.Count < shape.Grounds.Length) grounds.Add(Object.Place("Ground").Add(new Solid()));
        // Only hills throw a shadow.
        foreach (var (ground, mesh) in grounds.Zip(shape.Grounds))
        {
            ground.Mesh = mesh;
            ground.CastsShadow = mesh.Box.High.Y > 1;
        }
        growths = shape.Growths;
        while (solids.Count < growths.Length) solids.Add(Object.Place("Growth").Add(new Solid()));
        for (var i = 0; i < growths.Length; i++) Put(solids[i], growths[i]);
        for (var i = growths.Length; i < solids.Count; i++) solids[i].IsActive = false;
        MakeRoom(taken);
        IsActive = true;
    }

    public void MakeRoom(Dictionary<(int X, int Y), float> taken)
    {
        for (var i = 0; i < growths.Length; i++) solids[i].IsActive = IsFree(growths[i].At, taken);
    }

    static void Put(Solid solid, in Growth growth)
    {
        var place = solid.Transform;
        // Small things have none that anybody would miss.
        solid.Mesh = growth.Mesh;
        solid.CastsShadow = growth.Mesh.Box.High.Y > 2;
        place.LocalPosition = new(growth.At.X, growth.Height, growth.At.Y);
        place.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(growth.Turn));
        place.LocalScale = new(growth.Size);
    }

    static bool IsFree(Vector2 place, Dictionary<(int X, int Y), float> taken)
    {
        if (taken.Count == 0) return true;
        var (column, row) = ((int)MathF.Round(place.X / KingdomLand.Tile), (int)MathF.Round(place.Y / KingdomLand.Tile));
        for (var x = column - 1; x <= column + 1; x++)
            for (var y = row - 1; y <= row + 1; y++)
                if (taken.TryGetValue((x, y), out var room)
                    && Vector2.Distance(new Vector2(x, y) * KingdomLand.Tile, place) < room) return false;
        return true;
    }
}
