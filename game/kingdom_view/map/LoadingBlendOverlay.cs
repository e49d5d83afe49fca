namespace Ostrevalde.Game.KingdomView;

/// <summary>Covers the map until what stands there is known.</summary>
public sealed partial class LoadingBlendOverlay : View, IStepped
{
    const float DegreesPerSecond = 120;

    protected override void OnCreated() => Object.Add(new Cover());

    public void Step() => icon.Angle += DegreesPerSecond * World.Real.Elapsed;
}
