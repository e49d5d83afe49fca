using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

/// <summary>Four corners of light that breathe around the selected building.</summary>
sealed class SelectionFrame : Component, IStepped
{
    const float Margin = 1.4f, CornerLength = 4.5f, Breath = 0.03f, BreathsPerSecond = 0.8f;

    // One model would be drawn with all that lies between its corners.
    readonly Solid[] corners = new Solid[4];
    Beat beat;

    protected override void OnCreated()
    {
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = Object.Place("Corner");
            corner.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, i * MathF.PI / 2);
            corner.Add(corners[i] = new() { Moves = true, CastsShadow = false });
        }
    }

    /// <summary>None hides it.</summary>
    public void Show(TownMapBuilding? building)
    {
        IsActive = building is not null;
        if (building is null) return;
        Transform.Position = building.MiddleOnGround;
        var edge = building.bounds.size.x * TownMap.TileScale;
        foreach (var corner in corners) corner.Mesh = MapModels.Of($"selection {edge}", () => Corner(edge / 2 + Margin));
    }

    public void Step()
    {
        if (!beat.HasCome(World.Game)) return;
        Transform.LocalScale = new(1 + Breath * MathF.Sin((float)(World.Game.Now * BreathsPerSecond % 1) * MathF.Tau));
    }

    static Model Corner(float far) => Corner(far, 0.4f, 2.4f, Dye.Dark).Add(Corner(far, 0.9f, 1.5f, Dye.Lamp));

    static Model Corner(float far, float height, float width, SKColor colour) =>
        new Model().Box(far - CornerLength / 2, height, far, CornerLength + width, 0.5f, width, colour, glows: true)
            .Box(far, height, far - CornerLength / 2, width, 0.5f, CornerLength + width, colour, glows: true);
}
