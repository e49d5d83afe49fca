using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Four by four tiles of land with all that grows there. It is used again for another place when the view has gone on.</summary>
sealed class LandPiece : Component
{
    readonly List<Growth> growths = [];
    readonly List<Solid> solids = [];
    Solid ground = null!;

    public (int X, int Y) Place { get; private set; }

    protected override void OnCreated() => ground = Object.Place("Ground").Add(new Solid());

    public void Show((int X, int Y) place, SoftGround cutter)
    {
        Place = place;
        var corner = new Vector2(place.X, place.Y) * SoftGround.Side;
        var mesh = cutter.Make(corner);
        // Only hills throw a shadow.
        (ground.Mesh, ground.CastsShadow) = (mesh, mesh.Box.High.Y > 1);
        growths.Clear();
        growths.AddRange(Crofts.In(place));
        Bridges.Add(corner, growths);
        Flora.Plant(corner, growths);
        while (solids.Count < growths.Count) solids.Add(Object.Place("Growth").Add(new Solid()));
        for (var i = 0; i < solids.Count; i++)
        {
            solids[i].IsActive = i < growths.Count;
            if (i < growths.Count) Put(solids[i], growths[i]);
        }
    }

    public void MakeRoom(Dictionary<(int X, int Y), float> taken)
    {
        for (var i = 0; i < growths.Count; i++) solids[i].IsActive = IsFree(growths[i].At, taken);
    }

    static void Put(Solid solid, in Growth growth)
    {
        var place = solid.Transform;
        solid.Mesh = growth.Mesh;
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
                if (taken.TryGetValue((x, y), out var room) && Vector2.Distance(new Vector2(x, y) * KingdomLand.Tile, place) < room) return false;
        return true;
    }
}
