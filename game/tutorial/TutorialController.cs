using static Ostrevalde.Client.HideableElement.Type;

namespace Ostrevalde.Game.Tutorial;

/// <summary>Leads a new player from step to step, over a town that already looks like his own.</summary>
public sealed class TutorialController : MonoSingleton<TutorialController>
{
    static readonly HideableElement.Type[] hidden = [Player, Resources, Rewards, CriticalRewards, Hub,
        HideableElement.Type.Chat, Operation0];

    static TutorialManager Tutorial => TutorialManager.Instance;
    static WindowController Windows => WindowController.Instance;

    bool hidesMainScreen;

    public void Initialize() => HideMainScreen(true);

    public void HandleTutorial()
    {
        if (Tutorial.State == TutorialSteps.Start) Windows.ForceOpen(null, Window.Type.ChooseRace);
        if (Tutorial.State == TutorialSteps.End) Windows.ForceOpen(null, Window.Type.CreateUser);
    }

    public void CompleteStep()
    {
        Tutorial.CompleteStep();
        if (Tutorial.State == TutorialSteps.Triggered) HideMainScreen(false);
        HandleTutorial();
    }

    protected override void Init() => SetParent(PersistentAnchor.Get());

    // A tutorial that a logout has interrupted begins again, over the same screen.
    void HideMainScreen(bool hides)
    {
        if (hides == hidesMainScreen) return;
        hidesMainScreen = hides;
        Windows.EscapeButtonEnabled = !hides;
        foreach (var type in hidden)
        {
            if (hides) Windows.Block(type);
            else Windows.Unblock(type);
        }
    }
}
