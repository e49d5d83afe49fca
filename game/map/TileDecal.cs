namespace Ostrevalde.Game.Map;

/// <summary>Whatever grows or lies on a tile of a large map. Each cell has its
/// own place and turn for it, always the same.</summary>
public sealed class TileDecal : Component
{
    const float Stray = 3.5f;

    Solid solid = null!;

    protected override void OnCreated()
    {
        solid = Object.Place("Decal").Add(new Solid());
        solid.Transform.LocalScale = new(MapModels.Scale);
    }

    /// <summary>None takes it away.</summary>
    public void Show(string? id, int x, int y)
    {
        solid.Mesh = id is null ? null : MapModels.Of(id, () => Terrain.Decal(id)!);
        // Golden steps never repeat, so that no rows appear.
        var right = (x * 0.618f + y * 0.382f) % 1;
        var away = (x * 0.755f + y * 0.57f) % 1;
        var turn = (x * 0.447f + y * 0.894f) % 1;
        solid.Transform.LocalPosition = new Vector3(right - 0.5f, 0, away - 0.5f) * (2 * Stray);
        solid.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn * MathF.Tau);
    }
}
