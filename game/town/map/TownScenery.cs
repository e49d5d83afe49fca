namespace Ostrevalde.Game.Town.Map;

/// <summary>The land around the town, its roads, and what grows where nothing is built.</summary>
sealed class TownScenery : Component
{
    const float RoadWidth = 8, LaneWidth = 4;

    /// <summary>How far the land is seen to the sides, and away from the viewer.</summary>
    static readonly Vector2 reach = new(330, 230);

    static readonly Mesh meadow = Terrain.Plate(Dye.Grass), grass = Terrain.Plate(Dye.GrassDark, 7), road = Terrain.Plate(Dye.Path);
    static readonly Mesh pine = Nature.Pine().ToMesh(), oak = Nature.Oak(Dye.Leaf).ToMesh(), autumn = Nature.Oak(Dye.Autumn).ToMesh(), rock = Nature.Rock().ToMesh();
    static readonly Mesh bush = Nature.Bush(Dye.Leaf).ToMesh(), white = Terrain.Decal("decal_11")!.ToMesh(), yellow = Terrain.Decal("decal_12")!.ToMesh();

    // Named as often as they grow.
    static readonly Mesh[] woods = [pine, pine, pine, pine, pine, oak, oak, autumn, rock], gardens = [bush, bush, oak, white, yellow, yellow];

    readonly List<(IntVector2 Cell, SceneObject Plant)> plants = [];
    SceneObject land = null!, lanes = null!;
    IntVector2 size = new();

    protected override void OnCreated() => (land, lanes) = (Object.Place("Land"), Object.Place("Lanes"));

    public void Refresh(TownMap map, List<Building> buildings)
    {
        if (size != map.Size)
        {
            size = map.Size;
            land.Transform.DestroyAllChildren();
            plants.Clear();
            MakeLand();
        }
        lanes.Transform.DestroyAllChildren();
        var paved = buildings.Where(building => building.x >= 0 && building.x < size.x).SelectMany(MakeLane).ToHashSet();
        foreach (var (cell, plant) in plants) plant.IsActive = map.GetTileSingle(cell)?.staticObject is null && !paved.Contains(cell);
    }

    int GateRow => size.y / 2 - 1;
    Vector2 Middle => size.ToVector2() * (TownMap.TileScale / 2);

    void MakeLand()
    {
        var random = new Random(7);
        Place(land, meadow, Middle, 0, new Vector3(1000, 1, 1000), -0.05f, casts: false);
        PlaceRoad(land, new(-520, Row(GateRow)), new(Row(size.x * 3 / 4) - RoadWidth, Row(GateRow)), RoadWidth);
        for (var i = 0; i < 130; i++)
            Place(land, grass, Anywhere(random), random.Next(90), new(8 + random.NextSingle() * 18, 1, 8 + random.NextSingle() * 18), -0.02f, casts: false);
        for (var i = 0; i < 3300; i++) PlantOutside(random, isWood: i < 2800);
        for (var i = 0; i < 170; i++) PlantInside(random);
    }

    // Woods stand in groups, and closer together the farther they are from the town.
    void PlantOutside(Random random, bool isWood)
    {
        var place = Anywhere(random);
        var beyond = Vector2.Abs(place - Middle) - Middle;
        var distance = Math.Max(beyond.X, beyond.Y);
        if (distance < 26 || place.X < 0 && Math.Abs(place.Y - Row(GateRow)) < 14) return;
        var density = MathF.Sin(place.X * 0.035f) * MathF.Cos(place.Y * 0.041f + 1) + MathF.Sin((place.X + place.Y) * 0.017f) * 0.7f + distance / 260;
        if (!isWood || random.NextSingle() * 1.6f < density) Plant(random, isWood ? woods : gardens, place, isWood ? 1.25f : 0.9f);
    }

    void PlantInside(Random random)
    {
        var cell = new IntVector2(random.Next(size.x), random.Next(size.y));
        if (Math.Abs(cell.y - GateRow) > 1) plants.Add((cell, Plant(random, gardens, cell.ToVector2() * TownMap.TileScale, 0.9f)));
    }

    SceneObject Plant(Random random, Mesh[] kinds, Vector2 place, float scale) =>
        Place(land, kinds[random.Next(kinds.Length)], place, random.Next(360), new(TownModels.Scale * scale * (0.75f + random.NextSingle() * 0.5f)));

    /// <summary>From a building's door to the street, in two straight parts. Returns the cells on the way.</summary>
    IEnumerable<IntVector2> MakeLane(Building building)
    {
        var (front, row) = (building.x - 1, building.y + building.size / 2);
        var corner = new Vector2(front, row) * TownMap.TileScale;
        PlaceRoad(lanes, corner, corner + new Vector2(TownMap.TileScale * 1.5f, 0), LaneWidth);
        PlaceRoad(lanes, corner, new(corner.X, Row(GateRow)), LaneWidth);
        return Enumerable.Range(Math.Min(row, GateRow), Math.Abs(row - GateRow) + 1).Select(y => new IntVector2(front, y));
    }

    void PlaceRoad(SceneObject parent, Vector2 from, Vector2 to, float width)
    {
        var length = Vector2.Abs(to - from) + new Vector2(width);
        Place(parent, road, (from + to) / 2, 0, new(length.X, 1, length.Y), 0.03f, casts: false);
    }

    static float Row(int cell) => cell * TownMap.TileScale;

    // In the player's view: to the sides, and away from him.
    Vector2 Anywhere(Random random)
    {
        var place = new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * reach;
        return Middle + new Vector2(place.X + place.Y, place.Y - place.X) / MathF.Sqrt(2);
    }

    static SceneObject Place(SceneObject parent, Mesh mesh, Vector2 place, float turn, Vector3 scale, float height = 0, bool casts = true)
    {
        var thing = new SceneObject("Scenery");
        thing.Transform.LocalPosition = new(place.X, height, place.Y);
        thing.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn));
        thing.Transform.LocalScale = scale;
        thing.Add(new Solid(mesh) { CastsShadow = casts });
        return parent.Place(thing);
    }
}
