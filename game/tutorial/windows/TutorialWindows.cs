using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.KingdomView;
using Ostrevalde.Game.Social;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;
using static Ostrevalde.Rules.Wire.GameConstants.Tutorial;

namespace Ostrevalde.Game.Tutorial;

// The real windows, with other answers where they would ask the server.

public sealed class ConstructionTutorialWindow : ConstructionWindow
{
    public override void SetData(IData? data) => base.SetData(new Data(BuildingId.Barracks));
}

public sealed class UnitTrainTutorialWindow : UnitTrainWindow
{
    protected override int GetAffordableQuantity() => TutorialManager.TrainedRams;

    protected override void TrainUnits(bool useHard)
    {
        TutorialManager.Instance.StartTraining();
        Windows.ForceCloseTop(this);
    }
}

public sealed class TimeSkipTutorialWindow : TimeSkipWindow
{
    protected override void TimeSkipUseSingle(string id)
    {
        // A second press of a double click finds the troops ready.
        if (!UnitManager.Instance.IsOperationActive(UnitOperationType.Train, UnitType.Troop)) return;
        TutorialController.UnfreezeTraining();
        TutorialManager.Instance.SpeedupTraining();
    }
}

public sealed class BuildingInfirmaryTutorialWindow : BuildingInfirmaryWindow
{
    protected override UnitCare MakeCare() => new TutorialCare();

    sealed class TutorialCare() : UnitCare(UnitType.Troop)
    {
        protected override void Heal(UnitStack[] wounded, bool useHard) => TutorialManager.Instance.HealUnits(wounded);
    }
}

public sealed class KingdomMapTileGenericTutorialWindow : KingdomMapTileGenericWindow
{
    /// <summary>The story itself sends the scout.</summary>
    public override void ActionSendScout() => Windows.ForceCloseAll(windowType);

    public override int GetScoutSeconds() => 3;

    public override ExpeditionGatherInfo? GetGatheringInfo() =>
        KingdomMapManager.Instance.GetOwnOccupyingExpedition(MapResourceCoords) is { } march
            ? new(TutorialManager.FieldGold, march.endTime.AddSeconds(-march.travelDuration), march.endTime) : null;
}

/// <summary>There is only something to watch.</summary>
public sealed class KingdomMapExpeditionTutorialWindow : KingdomMapExpeditionWindow
{
    protected override string? WhyNoRecall => null;
    protected override bool IsSpeedupAvailable() => false;
}

/// <summary>Both reports are here already, and lie among the reports.</summary>
public sealed class InboxTutorialWindow : InboxWindow
{
    public override void SetData(IData? data)
    {
        currentCategory = InboxMessageCategory.Report;
        base.SetData(data);
    }

    public override void ActionRead(InboxMessage message)
    {
        base.ActionRead(message);
        InboxManager.Instance.MarkMessageRead(message.id);
    }

    protected override void Load(DateTime? dateTo) { }
}
