using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

/// <summary>What makes a town look lived in: people who go from door to door, a wagon,
/// sheep on a free meadow, smoke above some houses.</summary>
sealed class TownLife : Component
{
    /// <summary>The side of the meadow that sheep need, in cells.</summary>
    public const int PastureSize = 6;

    const int MostPeople = 14, Sheep = 5, MostSmoke = 5;
    const float FigureSize = MapModels.Scale * 0.62f;

    // A town that opens has more urgent things to do.
    const float FirstMorning = 1;

    readonly Random random = new(3);
    readonly Dictionary<Walker, TownLane> homes = [];
    readonly List<SceneObject> smoke = [];
    SceneObject flock;
    TownLane[] lanes = [];

    protected override void OnCreated() => flock = Object.Place("Flock");

    /// <param name="pasture">Its corner; none in a town without room for sheep.</param>
    public void Refresh(TownLane[] newLanes, Vector3? pasture, Vector3[] chimneys)
    {
        lanes = newLanes;
        flock.IsActive = pasture is not null;
        flock.Transform.LocalPosition = pasture ?? default;
        MoveSmoke(chimneys);
        this.Reinvoke(Populate, FirstMorning);
    }

    void Populate()
    {
        if (flock.Children.Length == 0) AddFlock();
        if (lanes.Length > 0 && homes.Count == 0) AddWagon();
        while (homes.Count < Math.Min(MostPeople, lanes.Length)) AddPerson(homes.Count);
    }

    void MoveSmoke(Vector3[] chimneys)
    {
        while (smoke.Count < Math.Min(MostSmoke, chimneys.Length))
            smoke.Add(Object.Place(Effects.Make("Smoke", Effects.ChimneySmoke)));
        for (var i = 0; i < smoke.Count; i++)
        {
            smoke[i].IsActive = i < chimneys.Length;
            if (smoke[i].IsActive) smoke[i].Transform.Position = chimneys[i * chimneys.Length / smoke.Count];
        }
    }

    static Model Shaded(Model figure, float width, float length, SKColor ground) =>
        new Model().Spot(0, 0, width, length, ground).Add(figure);

    void AddPerson(int kind) =>
        Add(new([MapModels.Of($"townsman {TownModels.PlayerRace} {kind % 6}",
            () => Shaded(People.Townsman(TownModels.PlayerRace, kind), 1.3f, 1.1f, Dye.Path))],
            4.5f + kind % 4 * 0.4f, PlanErrand)
        {
            RestsInside = true,
        });

    void AddWagon() =>
        Add(new([.. Enumerable.Range(0, 4)
            .Select(step =>
                MapModels.Of($"wagon {step}", () => Shaded(Marches.Wagon(step / 4f), 1.7f, 5.4f, Dye.Path)))], 7,
                PlanErrand) { RestsInside = true });

    void Add(Walker walker)
    {
        homes[walker] = lanes[random.Next(lanes.Length)];
        Object.Place("Walker").Add(walker).Transform.LocalScale = new(FigureSize);
    }

    // Along the one lane to the street, and along another one to its door.
    Vector2[] PlanErrand(Walker walker)
    {
        var from = homes[walker];
        // Behind a logout the town has no doors any more.
        var to = homes[walker] = lanes.Length > 0 ? lanes[random.Next(lanes.Length)] : from;
        var aside = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 2;
        return [.. new[] { from.Door, from.Corner, from.Street, to.Street, to.Corner, to.Door }.Select(point =>
            point + aside)];
    }

    void AddFlock()
    {
        for (var i = 0; i < Sheep; i++)
            flock.Place("Sheep")
                .Add(new Walker([MapModels.Of("sheep", () => Shaded(Beasts.Sheep(), 1.2f, 1.5f, Dye.Grass))], 1.5f,
                    PlanGrazing) { Rest = 16 }).Transform.LocalScale = new(FigureSize);
    }

    Vector2[] PlanGrazing(Walker sheep) => [sheep.Place == default ? SomewhereToGraze() : sheep.Place, SomewhereToGraze()];
    Vector2 SomewhereToGraze() => new Vector2(random.NextSingle(), random.NextSingle()) * (PastureSize * TownMap.TileScale);
}
