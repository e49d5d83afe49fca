namespace Ostrevalde.Game.KingdomView;

/// <summary>Covers the map until the own kingdom is known.</summary>
public sealed partial class LoadingBlendOverlay : View, IStepped
{
    const float DegreesPerSecond = 120;

    public void Step() => icon.Angle += DegreesPerSecond * World.Real.Elapsed;
}
