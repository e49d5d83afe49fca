namespace Ostrevalde.Game.Map;

/// <summary>The meshes of the models on a map, each made when it is first seen,
/// so that all things of a kind share one.</summary>
static class MapModels
{
    /// <summary>Metres of a map to one metre of a model.</summary>
    public const float Scale = 2.5f;

    static readonly Dictionary<string, Mesh> meshes = [];
    static readonly Dictionary<Mesh, Vector3> chimneys = [];

    public static Mesh Of(string name, Func<Model> make)
    {
        if (meshes.TryGetValue(name, out var known)) return known;
        var model = make();
        var mesh = meshes[name] = model.ToMesh();
        if (model is Site { Chimney: { } place }) chimneys[mesh] = place;
        return mesh;
    }

    /// <summary>Where smoke leaves a building's house, in the world; none without a house.</summary>
    public static Vector3? ChimneyOf(UpgradeableModel? model) =>
        model?.Object.GetBelow<Solid>() is { Mesh: { } mesh } body && chimneys.TryGetValue(mesh, out var place)
            ? Vector3.Transform(place * new Vector3(1, 1, -1), body.Transform.ToWorld) : null;
}
