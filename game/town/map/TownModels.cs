namespace Ostrevalde.Game.Town.Map;

/// <summary>Changes its shape with every level of its building; the parts of an upgradeable model only change with some.</summary>
public sealed class GrowingModel(Func<int, Mesh> shape) : Component
{
    public void SetLevel(int level) => Object.GetBelow<Solid>()!.Mesh = shape(level);
}

/// <summary>The templates of the town's buildings and of its wall.</summary>
sealed class TownModels : ITemplateFile
{
    /// <summary>Metres of the town to one metre of a model.</summary>
    public const float Scale = 2.5f;

    static readonly Dictionary<string, Mesh> meshes = [];

    /// <summary>In whose style people build here, also where the content makes no difference between races.</summary>
    static Race PlayerRace => Enum.TryParse<Race>(UserManager.Instance.GetCachedUserInfo()?.race, ignoreCase: true, out var race) ? race : Race.Human;

    public void Add()
    {
        foreach (var id in Buildings.Ids)
        {
            Templates.Add("building_" + id, () => Building(id, () => PlayerRace));
            foreach (var race in Enum.GetValues<Race>()) Templates.Add($"building_{id}_{race.ToString().ToLowerInvariant()}", () => Building(id, () => race));
        }
        Templates.Add("building_workshop", () => Building("logging_camp", () => PlayerRace));
        Templates.Add("wall_segment", () => WallPart("segment", Buildings.WallSegment));
        Templates.Add("wall_corner", () => WallPart("corner", Buildings.WallCorner));
        Templates.Add("wall_gate", () => WallPart("gate", Buildings.WallGate));
    }

    /// <summary>A mesh is made when a building of this level is first seen.</summary>
    public static Mesh Shape(string name, Func<Model> make) => meshes.TryGetValue(name, out var mesh) ? mesh : meshes[name] = make().ToMesh();

    // Doors look towards the gate.
    static SceneObject Building(string id, Func<Race> race) =>
        Make(id, id == "castle" ? Buildings.CastlePlotSize : Buildings.PlotSize, 90, 1, level => Shape($"{id} {race()} {level}", () => Buildings.Of(id, race(), level)));

    // The outer side of a part looks along its object's z axis.
    static SceneObject WallPart(string part, Func<Race, int, Model> make) => Make("wall_" + part, 1, 180, Scale, level => Shape($"{part} {PlayerRace} {level}", () => make(PlayerRace, level)));

    static SceneObject Make(string name, float baseSize, float turn, float scale, Func<int, Mesh> shape)
    {
        var thing = new SceneObject(name) { IsActive = false };
        var body = thing.Place("Body");
        body.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn));
        body.Transform.LocalScale = new(scale);
        body.Add(new Solid());
        thing.Add(new GrowingModel(shape));
        thing.Add(new UpgradeableModel(new UpgradeableModelLevel([body], [])) { baseSize = baseSize });
        return thing;
    }
}
