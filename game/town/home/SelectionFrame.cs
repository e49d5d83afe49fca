using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

/// <summary>Four corners of light that breathe around the selected building.</summary>
sealed class SelectionFrame : Component, IStepped
{
    const float Margin = 1.4f, CornerLength = 4.5f, Breath = 0.03f, BreathsPerSecond = 0.8f;

    readonly Solid light = new() { Moves = true, CastsShadow = false };

    protected override void OnCreated() => Object.Place("Light").Add(light);

    /// <summary>None hides it.</summary>
    public void Show(TownMapBuilding? building)
    {
        IsActive = building is not null;
        if (building is null) return;
        Transform.Position = building.MiddleOnGround;
        var edge = building.bounds.size.x * TownMap.TileScale;
        light.Mesh = MapModels.Of($"selection {edge}", () => Corners(edge / 2 + Margin));
    }

    public void Step() =>
        Transform.LocalScale = new(1 + Breath * MathF.Sin((float)(World.Game.Now * BreathsPerSecond % 1) * MathF.Tau));

    static Model Corners(float far)
    {
        var corners = new Model();
        for (var turn = 0; turn < 360; turn += 90)
            corners.Add(Corner(far, 0.4f, 2.4f, Dye.Dark).Add(Corner(far, 0.9f, 1.5f, Dye.Lamp)), turn: turn);
        return corners;
    }

    static Model Corner(float far, float height, float width, SKColor colour) =>
        new Model().Box(far - CornerLength / 2, height, far, CornerLength + width, 0.5f, width, colour, glows: true)
            .Box(far, height, far - CornerLength / 2, width, 0.5f, CornerLength + width, colour, glows: true);
}
