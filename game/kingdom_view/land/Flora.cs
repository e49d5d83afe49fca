using Ostrevalde.Game.Map;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Something that grows, grazes or lies on the land, and steps aside for whatever is built there.</summary>
/// <param name="Turn">In degrees.</param>
readonly record struct Growth(Mesh Mesh, Vector2 At, float Height, float Turn, float Size);

/// <summary>Woods, flowers, flocks and ripples. Each place has its own, always the same.</summary>
static class Flora
{
    const float Gap = LandShape.Side / 16;

    static readonly Mesh pine = Nature.SmallPine().ToMesh(), oak = Nature.SmallOak(Dye.Leaf).ToMesh(),
        autumn = Nature.SmallOak(Dye.Autumn).ToMesh();
    static readonly Mesh bush = Nature.Bush(Dye.Leaf).ToMesh(), stone = Nature.Rock().ToMesh(),
        sheep = Beasts.Sheep().ToMesh();
    static readonly Mesh white = Terrain.Decal("decal_11")!.ToMesh(), yellow = Terrain.Decal("decal_12")!.ToMesh();
    static readonly Mesh ripple = new Model().Box(0, 0, 0, 3.4f, 0.04f, 0.3f, Dye.Water.Mix(Dye.Snow, 0.45f))
        .Box(1.3f, 0, 0.9f, 2, 0.04f, 0.25f, Dye.Water.Mix(Dye.Snow, 0.35f)).ToMesh();

    public static void Plant(Vector2 corner, List<Growth> growths)
    {
        for (var x = 0f; x < LandShape.Side; x += Gap)
            for (var y = 0f; y < LandShape.Side; y += Gap)
                if (At(corner + new Vector2(x, y)) is { } growth) growths.Add(growth);
        AddFlock(corner, growths);
    }

    static Growth? At(Vector2 cell)
    {
        float Chance(float salt) => SoftGround.Noise(cell + new Vector2(salt, -salt));
        var place = cell + new Vector2(Chance(1), Chance(2)) * (Gap * 0.8f);
        var lie = LandShape.LieAt(place) with { Height = SoftGround.HeightAt(place, KingdomLand.HeightAt) };
        var chance = Chance(3);
        if (lie.Shore < -3.4f && chance < 0.07f) return new(ripple, place, -1.3f, 45 + chance * 200, 1);
        if (lie.Shore < 2.5f || lie.Road < 1.8f || lie.Height > 9 || Crofts.Covers(place)) return null;
        if (Choose(lie, chance, Perlin.At(place.X / 60 + 20, place.Y / 60)) is not { } mesh) return null;
        var isTree = mesh == pine || mesh == oak || mesh == autumn;
        return new(mesh, place, lie.Height, 360 * Chance(4),
            (isTree ? 1.45f : 1.05f) * (0.8f + 0.45f * Chance(5)) * (lie.Wood < 0.56f ? 0.85f : 1));
    }

    /// <param name="stand">Oaks and pines like to be among themselves.</param>
    static Mesh? Choose(in Lie lie, float chance, float stand) => lie switch
    {
        { Height: > 2.2f } => chance < 0.3f ? pine : chance < 0.36f ? stone : null,
        { Wood: > 0.53f } when stand > 0.54f => chance < 0.05f ? autumn : chance < 0.95f ? oak : pine,
        { Wood: > 0.53f } => chance < 0.97f ? pine : autumn,
        { Wood: > 0.48f } => chance < 0.4f ? bush : chance < 0.5f ? oak : null,
        { Shore: < 5 } => chance < 0.16f ? bush : chance < 0.22f ? stone : null,
        _ => chance < 0.012f ? oak : chance < 0.025f ? bush : chance < 0.04f ? white : chance < 0.055f ? yellow : null,
    };

    // On open meadows only.
    static void AddFlock(Vector2 corner, List<Growth> growths)
    {
        var middle = corner
            + new Vector2(20 + 40 * SoftGround.Noise(corner), 20 + 40 * SoftGround.Noise(corner + Vector2.One));
        for (var i = 0; i < 5; i++)
        {
            var place = middle + new Vector2(i % 3 * 4.6f - i, i * 2.7f - i % 2 * 5);
            var lie = LandShape.LieAt(place);
            if (lie.Shore > 6 && lie.Road > 3 && lie.Wood < 0.44f && lie.Dry < 0.56f && KingdomLand.HeightAt(place) == 0
                && !Crofts.Covers(place))
                growths.Add(new(sheep, place, 0, i * 83, 1.5f));
        }
    }
}
