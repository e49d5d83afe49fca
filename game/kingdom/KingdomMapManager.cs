namespace Ostrevalde.Game.Kingdom;

/// <summary>The kingdoms' maps, and all marches on them that concern the player.</summary>
public sealed class KingdomMapManager : MonoSingleton<KingdomMapManager>
{
    /// <summary>A march of the player has set out, or has reached its target.</summary>
    public static event Action<ExpeditionOwn>? OwnExpeditionStartedEvent, OwnExpeditionArrivedEvent;
    public static event Action<ExpeditionTask>? OwnExpeditionReturnedEvent;

    public static event Action? OwnExpeditionsLoadedEvent, ExpeditionsChangedEvent;

    /// <summary>Somebody's supplies have reached the own castle.</summary>
    public static event Action? SupplyReceivedEvent;

    public HuntEnergyKeeper HuntEnergy { get; private set; } = null!;

    /// <summary>The kingdom in which the player lives.</summary>
    public int MainMapId => 1;

    public List<ExpeditionOwn> ownExpeditions { get; } = [];
    public TownRelocator Relocation { get; } = new();

    public int GetOwnExpeditionCount() => ownExpeditions.Count;

    /// <summary>Seconds from the own castle.</summary>
    public float GetExpeditionTravelDuration(IntVector2 target, ExpeditionTask task, int taskLevel, float armySpeed, int targetEmbassyLevel) => 0;

    protected override void Init()
    {
        SetParent(PersistentAnchor.Get());
        HuntEnergy = CreationHelper.SpawnScriptInstance<HuntEnergyKeeper>(Object);
        HuntEnergy.Init();
    }
}
