/*
 * Builds the scene once from fixed numbers: ground, castle, scattered woods and a camera. Models
 * are turned into meshes and put under one root object by Place, so the land can be handled as a
 * whole.
 */
namespace Ostrevalde.Game.Core;

/// <summary>A castle on its hill, among woods: what the player sees behind the start screen.</summary>
static class StartLand
{
    const int Trees = 900;
    const float Reach = 64, HillRadius = 19;

    public static void Build(World world)
    {
        var land = world.Root.Place(nameof(StartLand));
        Place(land, Ground(), 0, 0);
        // The height equals the 2.4 given to the hill in Ground; change both together, or the
        // castle floats or sinks.
        Place(land, Buildings.Of("castle", Race.Human, Buildings.Levels), 0, 0, height: 2.4f);
        PlantWoods(land);
        var camera = land.Place("Camera").Add(new Camera { Size = 23 });
        camera.Transform.Rotation = Quaternion.CreateFromYawPitchRoll(0.35f, 0.5f, 0);
        // Stepping back 120 along the view direction keeps the point 7 above the centre in the
        // middle of the picture, whatever the rotation.
        camera.Transform.Position = new Vector3(0, 7, 0) - camera.Forward * 120;
    }

    static Model Ground() => new Model().Box(0, -1, 0, Reach * 4, 1, Reach * 4, Dye.GrassDark)
        .Round(0, 0, 0, HillRadius, 2.4f, Dye.Grass, 0.72f, 12).Box(0, 0, 48, 4, 0.06f, 58, Dye.Path)
        .Box(0, 2.38f, 9.5f, 4, 0.08f, 9, Dye.Path).Box(0, 1.16f, 16.2f, 4, 0.12f, 5.9f, Dye.Path, nod: 24);

    static void PlantWoods(SceneObject land)
    {
        var pine = Nature.Pine().ToMesh();
        // Pine fills four of eight places, so about half of what is planted is pine.
        Mesh[] kinds = [pine, pine, pine, pine, Nature.Oak(Dye.Autumn).ToMesh(), Nature.Oak(Dye.Leaf).ToMesh(), Nature.Bush(Dye.Leaf).ToMesh(), Nature.Rock().ToMesh()];
        // The fixed seed gives the same woods on each run.
        var random = new Random(3);
        for (var i = 0; i < Trees; i++)
        {
            var (x, z) = ((random.NextSingle() * 2 - 1) * Reach, (random.NextSingle() * 2 - 1) * Reach);
            // Spots on the hill or the path are skipped, not drawn again, so fewer than 900 things
            // appear.
            if (x * x + z * z < HillRadius * HillRadius || MathF.Abs(x) < 4) continue;
            Place(land, kinds[random.Next(kinds.Length)], x, z, 0, random.Next(360), 1 + random.NextSingle() * 0.8f);
        }
    }

    static void Place(SceneObject land, Model model, float x, float z, float height = 0) => Place(land, model.ToMesh(), x, z, height, 0, 1);

    static void Place(SceneObject land, Mesh mesh, float x, float z, float height, float turn, float scale)
    {
        var thing = land.Place("Thing");
        // A model's front looks towards the viewer.
        (thing.Transform.LocalPosition, thing.Transform.LocalScale) = (new(x, height, -z), new(scale));
        thing.Transform.SetLocalEulerY(turn);
        thing.Add(new Solid(mesh));
    }
}
