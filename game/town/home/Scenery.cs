using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

/// <summary>Still things that nobody can touch: roads, trees, flowers. Places are in metres, on the town's ground.</summary>
abstract class Scenery : Component
{
    protected const float StreetWidth = 8;

    static readonly Mesh path = Terrain.Plate(Dye.Path);
    static readonly Mesh bush = Nature.Bush(Dye.Leaf).ToMesh(), white = Terrain.Decal("decal_11")!.ToMesh(),
        yellow = Terrain.Decal("decal_12")!.ToMesh();

    // Named as often as they grow.
    static readonly Mesh[] plants = [bush, bush, Nature.Oak(Dye.Leaf).ToMesh(), white, yellow, yellow];

    protected SceneObject Plant(Random random, Vector2 place) =>
        Place(plants[random.Next(plants.Length)], place, random.Next(360),
            new(MapModels.Scale * (0.65f + random.NextSingle() * 0.45f)));

    protected SceneObject Pave(Vector2 from, Vector2 to, float width)
    {
        var length = Vector2.Abs(to - from) + new Vector2(width);
        return Place(path, (from + to) / 2, 0, new(length.X, 1, length.Y), height: 0.03f);
    }

    protected SceneObject Place(Mesh mesh, Vector2 place, float turn, Vector3 scale, float height = 0)
    {
        var thing = Object.Place("Scenery");
        thing.Transform.LocalPosition = new(place.X, height, place.Y);
        thing.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn));
        thing.Transform.LocalScale = scale;
        // What lies flat has no shadow.
        thing.Add(new Solid(mesh) { CastsShadow = mesh.Box.High.Y > 0 });
        return thing;
    }
}
