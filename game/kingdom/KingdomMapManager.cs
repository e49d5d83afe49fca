namespace Ostrevalde.Game.Kingdom;

/// <summary>The kingdoms' maps, and all marches on them that concern the player.</summary>
public sealed class KingdomMapManager : MonoSingleton<KingdomMapManager>
{
    public HuntEnergyKeeper HuntEnergy { get; } = new();

    /// <summary>The kingdom in which the player lives.</summary>
    public int MainMapId => 1;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
