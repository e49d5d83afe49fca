namespace Ostrevalde.Game.Kingdom;

/// <summary>The strength that hunting takes. It comes back with time.</summary>
public sealed class HuntEnergyKeeper
{
    public static event Action? EnergyChangedEvent;

    public float CurrentEnergy { get; private set; }
    public float MaxEnergy { get; private set; }
}
