namespace Ostrevalde.Game.Economy;

/// <summary>The player's technologies and the one that is researched.</summary>
public sealed class ResearchManager : MonoSingleton<ResearchManager>
{
    public static event Action? TechnologiesChangedEvent;
    public static event Action? OperationChangedEvent;

    public long GetTotalMight() => 0;
    public bool IsOperationActive() => false;
    public float GetEffectValue(string effectId) => 0;
    public int GetCancelResourceReturnPercent() => 0;
    public int GetCancelItemReturnPercent() => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
