using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Economy;

/// <summary>The player's technologies and the one that is researched.</summary>
public sealed class ResearchManager : MonoSingleton<ResearchManager>
{
    public static readonly Event TechnologiesChangedEvent = new();
    public static readonly Event OperationChangedEvent = new();

    public long GetTotalMight() => 0;
    public Operation? GetOperation() => null;
    public bool IsOperationActive() => GetOperation() is not null;
    public void ShortenResearchWithHard(string operationId) { }
    public float GetEffectValue(string effectId) => 0;
    public int GetCancelResourceReturnPercent() => 0;
    public int GetCancelItemReturnPercent() => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());

    /// <summary>A technology on its way to the next level.</summary>
    public sealed class Operation(string instanceId, string targetId, int targetLevel, int duration, DateTime finishTime) : TimedOperation(duration, finishTime)
    {
        public string InstanceId => instanceId;
        public string TargetId => targetId;
        public int TargetLevel => targetLevel;
        public override TimeSkipTarget GetTimeSkipTarget() => TimeSkipTarget.Research;
    }
}
