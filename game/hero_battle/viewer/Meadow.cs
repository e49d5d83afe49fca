using Ostrevalde.Game.Map;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>Where heroes fight: a plain field between a brook and woods, and a sun that gives both sides faces.</summary>
sealed class Meadow : Component
{
    const float Scale = 0.3f, Pitch = 38;

    static readonly Lazy<Mesh> ground = new(() => new SoftGround(LieAt).Make(new(-50, -50), 100));

    protected override void OnCreated()
    {
        var camera = Object.Place("Camera").Add(new Camera { Size = 5.2f });
        camera.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(Pitch));
        camera.Transform.LocalPosition = new Vector3(0, 0.3f, 0.5f) - camera.Forward * 60;
        World.Space.Light = Light.Day with { ToSun = Vector3.Normalize(new(-0.05f, 1, -0.9f)) };

        var land = Object.Place("Land");
        land.Transform.LocalScale = new(Scale);
        land.Add(new Solid(ground.Value) { CastsShadow = false });
        Plant(new(8));
        Put(Banner(Dye.Lapis), -7.9f, 2.4f);
        Put(Banner(Dye.Madder), 7.9f, 2.4f);
    }

    static float Brook(float x) => 6.3f + 0.55f * MathF.Sin(x * 0.42f + 0.8f);

    static Lie LieAt(Vector2 place)
    {
        var (x, z) = (place.X * Scale, place.Y * Scale);
        var wobble = Perlin.At(place.X / 7 + 30, place.Y / 7 + 30) - 0.5f;
        var shore = (MathF.Abs(z - Brook(x)) - 0.75f) / Scale + wobble * 1.5f;
        // Trodden by all who have fought here before.
        var ring = new Vector2(x / 4.2f, z / 2.9f).Length() - 1;
        var road = MathF.Min(ring * 3, MathF.Abs(z - 0.5f * MathF.Sin(x * 0.5f)) - 0.75f) / Scale + wobble * 2.4f;
        return new(place, shore, road, z > 7.4f ? 0.6f : 0.2f, Perlin.At(place.X / 16 + 9, place.Y / 16 + 70), 0);
    }

    void Plant(Random random)
    {
        for (var i = 0; i < 260; i++)
        {
            var place = new Vector2(random.NextSingle() * 24 - 12, random.NextSingle() * 20 - 9.5f);
            var chance = random.NextSingle();
            var turn = random.Next(360);
            if (PlantAt(place, chance) is var (model, size, castsShadow))
                Put(model, place.X, place.Y, turn, size, castsShadow);
        }
        // Old stones mark the middle of the field.
        foreach (var (x, z, high) in new[] { (-0.9f, 4.7f, 1), (0.1f, 5, 1.35f), (1.05f, 4.75f, 0.9f) })
            Put(Stone(high, 8 * x), x, z);
    }

    // Woods beyond the brook and at both sides; flowers where nobody treads.
    static (Model, float Size, bool CastsShadow)? PlantAt(Vector2 place, float chance)
    {
        var brook = Brook(place.X);
        if (MathF.Abs(place.Y - brook) < 1.15f) return null;
        var tree = chance < 0.6f ? Nature.Pine() : Nature.Oak(chance < 0.75f ? Dye.Autumn : Dye.Leaf);
        if (place.Y > brook) return (tree, 0.34f + chance * 0.16f, true);
        var side = chance < 0.5f ? Nature.Oak(Dye.Leaf) : chance < 0.8f ? Nature.Bush(Dye.Leaf) : Nature.Rock();
        if (MathF.Abs(place.X) > 9 || place.Y < -6) return (side, 0.4f + chance * 0.12f, true);
        var isTrodden = LieAt(place / Scale).Road <= 0.8f;
        return isTrodden || chance > 0.5f
            ? null : (Art.Terrain.Decal(chance < 0.25f ? "decal_11" : "decal_12")!, 0.3f, false);
    }

    static Model Stone(float high, float turn) => new Model()
        .Box(0, -0.1f, 0, 0.6f, high, 0.42f, Dye.Granite, 0.78f, turn)
        .Box(0, high - 0.14f, 0, 0.44f, 0.1f, 0.36f, Dye.Moss, 0.9f, turn);

    static Model Banner(SKColor cloth) => new Model()
        .Round(0, 0, 0, 0.06f, 3, Dye.Timber, 1, 6).Ball(0, 2.95f, 0, 0.2f, 0.2f, 0.2f, Dye.Gold)
        .Box(0, 2.7f, 0.05f, 0.95f, 0.07f, 0.07f, Dye.Timber).Box(0, 1.45f, 0.08f, 0.8f, 1.25f, 0.04f, cloth)
        .Box(0, 1.2f, 0.08f, 0.4f, 0.25f, 0.04f, cloth).Box(0, 1.95f, 0.1f, 0.3f, 0.3f, 0.05f, Dye.Gold, lean: 45);

    void Put(Model model, float x, float z, float turn = 0, float size = 1, bool castsShadow = true)
    {
        var thing = Object.Place("Thing");
        thing.Transform.LocalPosition = new(x, 0, z);
        thing.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn));
        thing.Transform.LocalScale = new(size);
        thing.Add(new Solid(model.ToMesh()) { CastsShadow = castsShadow });
    }
}
