using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Devtools;

/// <summary>Green felt in a wooden frame, and a toy wall that stands between
/// the armies until it falls in the report.</summary>
sealed class WarTable(UnitController battle) : Component, IStepped
{
    public const float WallX = 4;

    const float Width = 270, Depth = 132, Pitch = 42, Turn = 14, WallScale = 2.6f, FallSpeed = 6;
    const int WallPieces = 11, Trees = 46;

    readonly SceneObject wall = new("Wall");

    protected override void OnCreated()
    {
        var camera = Object.Place("Camera").Add(new Camera { Size = 50 });
        camera.Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(Turn),
            float.DegreesToRadians(Pitch), 0);
        camera.Transform.LocalPosition = new Vector3(0, 0, -4) - camera.Forward * 240;
        var handler = camera.Object.Add(new AngledCameraHandler { speedScale = 0.0033f, scrollZoomScale = 6 });
        handler.Init(new(-1, 1), new(1, 1), new(-50, -50), new(50, 50), default);

        Put(Object, Table().ToMesh(), default);
        PlantTrees(new(4));
        Object.Place(wall);
        var piece = new Model().Add(Buildings.WallSegment(Race.Human, 6), turn: -90, scale: WallScale).ToMesh();
        for (var i = 0; i < WallPieces; i++)
            Put(wall, piece, new(WallX, 0, (i - WallPieces / 2) * Buildings.WallLength * WallScale));
    }

    // It sinks, and nobody has to clear the stones away.
    public void Step()
    {
        var height = wall.Transform.LocalPosition.Y;
        var wanted = battle.WallStands ? 0 : -14;
        if (height > wanted)
            wall.Transform.LocalPosition = new(0, Math.Max(wanted, height - World.Game.Elapsed * FallSpeed), 0);
        if (height < wanted) wall.Transform.LocalPosition = default;
    }

    void PlantTrees(Random random)
    {
        Mesh[] kinds = [Nature.Pine().ToMesh(), Nature.Oak(Dye.Leaf).ToMesh(), Nature.Bush(Dye.Leaf).ToMesh()];
        for (var i = 0; i < Trees; i++)
        {
            var side = i % 3 == 0 ? -1 : 1;
            var kind = kinds[random.Next(kinds.Length)];
            var along = (random.NextSingle() - 0.5f) * Width * 0.96f;
            var inwards = 3 + random.NextSingle() * 5;
            var tree = Put(Object, kind, new(along, 0, side * (Depth / 2 - inwards)));
            tree.LocalScale = new(1.1f + random.NextSingle() * 0.6f);
        }
    }

    static Model Table()
    {
        var table = new Model().Box(0, -8, 0, Width, 8, Depth, Dye.Grass.Mix(Dye.Moss, 0.4f));
        foreach (var side in new[] { -1, 1 })
            table.Box(0, -9, side * (Depth + 7) / 2, Width + 14, 11, 7, Dye.Timber)
                .Box(side * (Width + 7) / 2, -9, 0, 7, 11, Depth, Dye.Timber.Shade(0.08f));
        // The room around it lies in the dark.
        return table.Box(0, -30, 0, Width * 3, 1, Depth * 4, Dye.Dark);
    }

    static Transform Put(SceneObject parent, Mesh mesh, Vector3 place)
    {
        var thing = parent.Place("Thing");
        thing.Transform.LocalPosition = place;
        thing.Add(new Solid(mesh));
        return thing.Transform;
    }
}
