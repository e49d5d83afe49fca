using Ostrevalde.Game.Map;
using Ostrevalde.Game.Town.Home;

namespace Ostrevalde.Game.KingdomView;

/// <summary>The templates of all that stands on the kingdom's map.</summary>
sealed class KingdomModels : ITemplateFile
{
    static readonly string[] kinds = ["building_town_", "building_camp", "building_maptile_", "building_monster_"];

    public void Add()
    {
        foreach (var id in Models.Ids.Where(id => kinds.Any(id.StartsWith)))
            Templates.Add(id, () => Make(id, Models.Find(id)!));
        Templates.Add("whirl", MakeWhirl);
    }

    // One unit wide: whoever shows it says how large it is.
    static SceneObject MakeWhirl()
    {
        var whirl = new SceneObject("Whirl");
        whirl.Add(new Solid(MapModels.Of("whirl", Wilds.Whirl)) { Moves = true, CastsShadow = false });
        whirl.Add(new Turning());
        return whirl;
    }

    /// <summary>Goes round without an end.</summary>
    sealed class Turning : Component, IStepped
    {
        const float TurnsPerSecond = 0.8f;

        public void Step() =>
            Transform.LocalRotation =
                Quaternion.CreateFromAxisAngle(Vector3.UnitY, (float)(World.Game.Now * TurnsPerSecond % 1) * MathF.Tau);
    }

    static SceneObject Make(string id, Growing shape)
    {
        var thing = new SceneObject(id) { IsActive = false };
        var body = thing.Place("Body");
        // The plates below them vanish in the grass: everything stands on the land itself.
        body.Transform.LocalPosition = new(0, id.Contains("monster") ? 0 : id.Contains("town") ? -0.17f : -0.125f, 0);
        body.Add(new Solid());
        thing.Add(new GrowingModel(shape.At));
        thing.Add(new UpgradeableModel(new UpgradeableModelLevel([body], [])) { baseSize = shape.PlotSize });
        return thing;
    }
}
