namespace Ostrevalde.Game.Tutorial;

/// <summary>The guided first minutes.</summary>
public sealed class TutorialManager : MonoSingleton<TutorialManager>
{
    public TutorialSteps State { get; private set; } = TutorialSteps.End;

    public int GetMightOffset() => 0;
    public void Initialize() { }

    /// <summary>The player as long as there is no account.</summary>
    public UserOwn GetTutorialUser() => new()
    {
        _id = GameConstants.Tutorial.PlayerId,
        name = GameConstants.Tutorial.PlayerName,
        lvl = 1,
        race = SaveManager.GetString("tutorial_race", GameConstants.RaceHuman)!,
    };

    /// <param name="withMissedTaps">Also tells how often the player has missed since the last event.</param>
    public void SendAnalyticsEvent(AnalyticsEvent eventData, bool withMissedTaps) => Analytics.Instance.SendEvent(eventData);

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
