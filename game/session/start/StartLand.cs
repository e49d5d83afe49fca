namespace Ostrevalde.Game.Session;

/// <summary>A castle in the evening sun, woods around it and mountains behind:
/// what the player sees behind the start screen.</summary>
static class StartLand
{
    const int Trees = 260;
    const float Pitch = 0.3f, Turn = 24, Reach = 66, Near = -31, Far = 22, HillRadius = 17, HillHeight = 2.4f;

    /// <summary>Half of what the camera sees from top to bottom, and where in the sky it looks.</summary>
    const float Size = 24, Middle = 1.9f;

    /// <summary>Where the land ends, seen from the castle's door: low hills, from left to right.</summary>
    static readonly (float X, float Z, float Radius, float Height)[] hills = [(-70, 20, 24, 5), (-33, 26, 20, 2.6f),
        (4, 27, 20, 3.4f), (40, 23, 21, 4.8f), (76, 20, 24, 5.6f)];

    public static void Build(World world)
    {
        var land = world.Root.Place(nameof(StartLand));
        land.Add(new Evening());
        Fill(land);
        Aim(land.Place("Camera").Add(new Camera()));
    }

    /// <summary>The same as a picture, for where the world shows something else.</summary>
    /// <param name="owner">The element that shows it.</param>
    public static Texture Paint(SceneObject owner)
    {
        var picture = new SceneTexture(owner);
        picture.Space.Light = Dusk.Light;
        Fill(picture.Root);
        Aim(picture.Camera);
        return picture;
    }

    /// <summary>Its colours alone, for as long as there is nothing to see.</summary>
    public static void DrawFlat(DrawList list, SKRect box, float opacity) =>
        Dusk.DrawFlat(list, box, Middle, 2 * Size, opacity);

    static void Fill(SceneObject land)
    {
        Place(land, Dusk.Sky(Pitch).ToMesh(), new(0, -3, Far + 3 / MathF.Tan(Pitch))).CastsShadow = false;
        Place(land, Ground().ToMesh(), default);
        Place(land, Home().ToMesh(), default, Turn);
        PlantWoods(land);
    }

    static void Aim(Camera camera)
    {
        camera.Size = Size;
        camera.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(0, Pitch, 0);
        camera.Transform.Position = new Vector3(0, 8.8f, 0) - camera.Forward * 160;
    }

    static Model Ground()
    {
        var ground = new Model().Box(0, -1, 19, Reach * 5, 1, 2 * Far + 38, Dye.GrassDark);
        foreach (var (x, z, radius, height) in hills)
            ground.Round(x, -0.5f, -z, radius, height + 0.5f, Dye.Grass, 0.4f, 11, x);
        return ground;
    }

    static Model Home() =>
        new Model().Round(0, 0, 0, HillRadius, HillHeight, Dye.Grass, 0.72f, 12).Box(0, 0, 44, 4, 0.06f, 58, Dye.Path)
        .Box(0, HillHeight - 0.02f, 9.5f, 4, 0.08f, 6, Dye.Path).Box(0, 1.16f, 14.4f, 4, 0.12f, 5.7f, Dye.Path, nod: 26)
        .Add(Buildings.Of(BuildingId.Castle, Race.Human, Buildings.Levels), 0, HillHeight)
        // She has a lantern for whoever comes late.
        .Add(Models.Find("hero_human_1")!.Make(1), 0.5f, 0.06f, 23, -8, 1.7f);

    static void PlantWoods(SceneObject land)
    {
        var pine = Nature.Pine().ToMesh();
        Mesh[] kinds = [pine, pine, pine, pine, pine, Nature.Oak(Dye.Autumn).ToMesh(), Nature.Oak(Dye.Autumn).ToMesh(),
            Nature.Oak(Dye.Leaf).ToMesh(), Nature.Bush(Dye.Leaf).ToMesh()];
        var random = new Random(5);
        var way = MathF.SinCos(float.DegreesToRadians(Turn));
        for (var i = 0; i < Trees; i++)
        {
            // Even steps to the side leave no gaps.
            var (x, z) = ((i * 0.618f % 1 * 2 - 1) * Reach, float.Lerp(Near, Far + 6, random.NextSingle()));
            var beside = x * way.Cos - z * way.Sin;
            var before = -x * way.Sin - z * way.Cos;
            if (x * x + z * z < HillRadius * HillRadius || (before > 0 && MathF.Abs(beside) < 5)) continue;
            var tree = Place(land, kinds[random.Next(kinds.Length)], new(x, HeightAt(x, z) - 0.1f, z), random.Next(360),
                0.9f + random.NextSingle() * 0.6f);
            // Far away all colours fade into the evening.
            tree.Tint = Dye.Lamp.Mix(Dye.Rose, 0.4f).WithAlpha((byte)(Math.Clamp(z / Far, 0, 1) * 64));
        }
    }

    static float HeightAt(float x, float z) =>
        hills.Max(hill =>
            Math.Clamp((1 - Vector2.Distance(new(x, z), new(hill.X, hill.Z)) / hill.Radius) / 0.6f, 0,
                1) * hill.Height);

    static Solid Place(SceneObject land, Mesh mesh, Vector3 place, float turn = 0, float scale = 1)
    {
        var thing = land.Place("Thing");
        thing.Transform.LocalPosition = place;
        thing.Transform.LocalScale = new(scale);
        thing.Transform.SetLocalEulerY(turn);
        return thing.Add(new Solid(mesh));
    }

    /// <summary>The sun stands low for as long as this land is seen.</summary>
    sealed class Evening : Component
    {
        protected override void OnEnabled() => World.Space.Light = Dusk.Light;
        protected override void OnDisabled() => World.Space.Light = Light.Day;
    }
}
