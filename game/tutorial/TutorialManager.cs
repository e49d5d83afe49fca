using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tutorial;

/// <summary>The guided first minutes. They need no server: a small world stands ready for them.</summary>
public sealed class TutorialManager : MonoSingleton<TutorialManager>
{
    const string RaceKey = "tutorial_race";

    /// <summary>What the steps call the buildings of the first town, in its order.</summary>
    static readonly string[] instanceIds =
    [
        "tut_castle", "tut_wall", "tut_watch", "tut_vault", "tut_farm", "tut_gold_mine", "tut_log_camp", "tut_ore_mine",
        "tut_quarry", "tut_infirmary", "tut_barracks",
    ];

    double stepStartTime;
    int stepMissedTaps;

    public TutorialSteps State { get; private set; }

    public string Race
    {
        get => SaveManager.GetString(RaceKey, GameConstants.RaceHuman)!;
        private set => SaveManager.SetString(RaceKey, value);
    }

    public int GetMightOffset() => 0;

    /// <summary>The player as long as there is no account.</summary>
    public UserOwn GetTutorialUser() =>
        new() { _id = GameConstants.Tutorial.PlayerId, name = GameConstants.Tutorial.PlayerName, lvl = 1, race = Race };

    public void Initialize()
    {
        State = TutorialSteps.Start;
        PrepareTown();
    }

    /// <summary>From the choice of a people straight to the name.</summary>
    public void CompleteStep()
    {
        if (State == TutorialSteps.Start) CompleteStepStart();
        else State = TutorialSteps.Triggered;
    }

    /// <param name="withMissedTaps">Also tells how often the player has missed since the last event.</param>
    public void SendAnalyticsEvent(AnalyticsEvent eventData, bool withMissedTaps)
    {
        eventData.eventParams.Add(new("tut_inter_time", paramValFloat: (float)(World.Game.Now - stepStartTime)));
        if (withMissedTaps) eventData.eventParams.Add(new("tut_miss_tap_amount", paramValInt: stepMissedTaps));
        stepStartTime = World.Game.Now;
        stepMissedTaps = 0;
        Analytics.Instance.SendEvent(eventData);
    }

    /// <summary>The player has pressed where there is nothing to press.</summary>
    public void AddMissedTap() => stepMissedTaps++;

    protected override void Init() => SetParent(PersistentAnchor.Get());

    void CompleteStepStart()
    {
        Race = UserManager.Instance.GetCachedUserInfo()!.race;
        PrepareTown();
        // The next login brings the real one.
        BuildingManager.Instance.MarkStatusDirty();
        State = TutorialSteps.End;
    }

    static void PrepareTown() =>
        BuildingManager.Instance.TutorialSetTownState(
            [.. Rules.Buildings.FirstTown.Zip(instanceIds, (place, instanceId) => new Building
        {
            id = place.Id, instanceId = instanceId, level = 1, x = place.X, y = place.Y,
            size = place.Id == "castle" ? 10 : 5,
        })]);
}
