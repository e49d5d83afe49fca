using static Ostrevalde.Game.Ui.HideableElement.Type;

namespace Ostrevalde.Game.Tutorial;

/// <summary>Leads a new player from step to step, over a town that already looks like his own.</summary>
public sealed class TutorialController : MonoSingleton<TutorialController>
{
    static readonly HideableElement.Type[] hidden = [Player, Resources, Rewards, CriticalRewards, Hub, HideableElement.Type.Chat, Operation0];

    static TutorialManager Tutorial => TutorialManager.Instance;
    static WindowController Windows => WindowController.Instance;

    public void Initialize()
    {
        // Nobody has to find the hub first.
        World.Stage.Object.Find("HubToggle")!.Get<Button>()!.Press();
        foreach (var type in hidden) Windows.Block(type);
        Windows.EscapeButtonEnabled = false;
    }

    public void HandleTutorial()
    {
        if (Tutorial.State == TutorialSteps.Start) Windows.ForceOpen(null, Window.Type.ChooseRace);
        if (Tutorial.State == TutorialSteps.End) Windows.ForceOpen(null, Window.Type.CreateUser);
    }

    public void CompleteStep()
    {
        Tutorial.CompleteStep();
        if (Tutorial.State == TutorialSteps.Triggered) CompleteTutorial();
        HandleTutorial();
    }

    protected override void Init() => SetParent(PersistentAnchor.Get());

    static void CompleteTutorial()
    {
        foreach (var type in hidden) Windows.Unblock(type);
        Windows.EscapeButtonEnabled = true;
    }
}
