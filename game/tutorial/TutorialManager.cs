namespace Ostrevalde.Game.Tutorial;

/// <summary>The guided first minutes.</summary>
public sealed class TutorialManager : MonoSingleton<TutorialManager>
{
    public TutorialSteps State { get; private set; } = TutorialSteps.End;

    public int GetMightOffset() => 0;

    protected override void Init() => SetParent(PersistentAnchor.Get());
}
