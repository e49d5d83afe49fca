using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

/// <summary>The land around the town: the road that leads through its gate, meadows under
/// the walls, and woods as far as the camera reaches.</summary>
sealed class Countryside : Scenery
{
    const float GroveWidth = 22, UnderTheWall = 8, NearestWood = 23, BeforeTheWall = 15;

    /// <summary>How far the land is seen to the sides, and away from the viewer.</summary>
    static readonly Vector2 reach = new(470, 230);

    static readonly Mesh meadow = Terrain.Plate(Dye.Grass), grass = Terrain.Plate(Dye.GrassDark, 7);
    static readonly Mesh[] groves = [.. Enumerable.Range(0, 6).Select(kind => Nature.Grove(kind).ToMesh())];

    readonly Random random = new(7);
    Vector2 middle;
    float street;

    /// <param name="newMiddle">Of the town, in metres; its corner is the origin.</param>
    public void Make(Vector2 newMiddle, float newStreet)
    {
        middle = newMiddle;
        street = newStreet;
        Transform.DestroyAllChildren();
        Place(meadow, middle, 0, new(1000, 1, 1000), height: -0.05f);
        Pave(new(-520, street), new(middle.X * 1.5f - StreetWidth, street), StreetWidth);
        for (var i = 0; i < 60; i++)
            Place(grass, Anywhere(), random.Next(90),
                new(8 + random.NextSingle() * 18, 1, 8 + random.NextSingle() * 18), height: -0.02f);
        for (var right = -reach.X; right < reach.X; right += GroveWidth)
            for (var away = -reach.Y; away < reach.Y; away += GroveWidth)
                PlantGrove(At(right + random.NextSingle() * GroveWidth, away + random.NextSingle() * GroveWidth));
        for (var i = 0; i < 700; i++)
            if (Anywhere() is var place && IsFree(place, UnderTheWall)) Plant(random, place);
    }

    // Clearings lie between the woods, most of them near the town.
    void PlantGrove(Vector2 place)
    {
        var density = MathF.Sin(place.X * 0.035f) * MathF.Cos(place.Y * 0.041f + 1)
            + MathF.Sin((place.X + place.Y) * 0.017f) * 0.7f + DistanceTo(place) / 45 + 1.1f;
        if (density > 0 && IsFree(place, NearestWood))
            Place(groves[random.Next(groves.Length)], place, random.Next(360),
                new(MapModels.Scale * (0.9f + random.NextSingle() * 0.35f)));
    }

    bool IsFree(Vector2 place, float distance) =>
        DistanceTo(place) >= distance && (place.X > 0 || MathF.Abs(place.Y - street) >= distance - 6);

    // Trees before the wall must not hide it.
    float DistanceTo(Vector2 place)
    {
        var beyond = Vector2.Max(place - 2 * middle, -place - new Vector2(BeforeTheWall));
        return Math.Max(beyond.X, beyond.Y);
    }

    Vector2 Anywhere() => At((random.NextSingle() * 2 - 1) * reach.X, (random.NextSingle() * 2 - 1) * reach.Y);

    // In the player's view.
    Vector2 At(float right, float away) => middle + new Vector2(right + away, away - right) / MathF.Sqrt(2);
}
