using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Troops;

partial class UnitManager
{
    /// <summary>Training or healing of troops, building or repair of traps.</summary>
    public sealed class Operation(string instanceId, UnitType type, UnitOperationType opType, int duration,
        DateTime finishTime, UnitStack[] units)
        : TimedOperation(duration, finishTime), IWork
    {
        public string InstanceId => instanceId;
        public UnitType Type => type;
        public UnitOperationType OpType => opType;

        /// <summary>One stack when they are trained, all that are cared for when they heal.</summary>
        public UnitStack[] Units => units;
        public UnitStack FirstUnit => units[0];

        /// <summary>Paid with premium currency, and done.</summary>
        public bool IsInstant => instanceId == "";

        public override TimeSkipTarget GetTimeSkipTarget() => (opType, type) switch
        {
            (UnitOperationType.Train, UnitType.Troop) => TimeSkipTarget.TroopTrain,
            (UnitOperationType.Train, _) => TimeSkipTarget.TrapTrain,
            (_, UnitType.Troop) => TimeSkipTarget.TroopHeal,
            _ => TimeSkipTarget.TrapHeal,
        };

        public void Shorten(ItemStack[] items)
        {
            if (opType == UnitOperationType.Train) Instance.ShortenTrainingWithItems(instanceId, items);
            else Instance.ShortenHealingWithItems(instanceId, items);
        }

        public void Cancel()
        {
            if (opType == UnitOperationType.Train) Instance.CancelTraining(instanceId);
            else Instance.CancelHealing(instanceId);
        }
    }
}
