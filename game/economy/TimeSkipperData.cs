namespace Ostrevalde.Game.Economy;

public enum TimeSkipType { TimeUnits, Percentage }

/// <summary>An item that shortens work or marches.</summary>
public sealed class TimeSkipperData
{
    public string id = "", devName = "";

    /// <summary>Seconds for each item, or else a share of the march that is left.</summary>
    public int secondsToSkip, percentTimeToSkip;
    public bool canTargetTravel, canTargetBuildings, canTargetWallRepair, canTargetResearch, canTargetTroopTraining,
        canTargetTroopHealing,
        canTargetTrapTraining, canTargetTrapHealing, canTargetHeroGrade, canTargetHeroRank;

    /// <summary>Kinds of work that it applies to: 1 for a special one, 9 for one that fits everything.</summary>
    public int targetCount;
    public int order;

    public TimeSkipType GetSkipType() => secondsToSkip <= 0 ? TimeSkipType.Percentage : TimeSkipType.TimeUnits;

    public bool CanTarget(TimeSkipTarget target) => target switch
    {
        TimeSkipTarget.Any => true,
        TimeSkipTarget.Travel => canTargetTravel,
        TimeSkipTarget.Building => canTargetBuildings,
        TimeSkipTarget.WallRepair => canTargetWallRepair,
        TimeSkipTarget.Research => canTargetResearch,
        TimeSkipTarget.TroopTrain => canTargetTroopTraining,
        TimeSkipTarget.TroopHeal => canTargetTroopHealing,
        TimeSkipTarget.TrapTrain => canTargetTrapTraining,
        TimeSkipTarget.TrapHeal => canTargetTrapHealing,
        TimeSkipTarget.HeroGrade => canTargetHeroGrade,
        TimeSkipTarget.HeroRank => canTargetHeroRank,
        _ => throw new ArgumentOutOfRangeException(nameof(target), target, null),
    };
}
