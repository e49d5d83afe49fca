namespace Ostrevalde.Game.Tutorial;

/// <summary>Leads the player from step to step.</summary>
public sealed class TutorialController : MonoSingleton<TutorialController>
{
    public void Initialize() { }
    public void HandleTutorial() => WindowController.Instance.ForceOpen(null, Window.Type.CreateUser);
    public void CompleteStep() { }

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
