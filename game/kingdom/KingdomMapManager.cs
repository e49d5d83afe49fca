namespace Ostrevalde.Game.Kingdom;

/// <summary>The kingdoms' maps, and all marches on them that concern the player.</summary>
public sealed class KingdomMapManager : MonoSingleton<KingdomMapManager>
{
    public HuntEnergyKeeper HuntEnergy { get; } = new();

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
