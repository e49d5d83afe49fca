namespace Ostrevalde.Game.Tutorial;

/// <summary>The first minutes.</summary>
sealed class TutorialDomain : IDomain
{
    public void Describe() =>
        WindowTable.Add(Window.Type.ChooseRace, WindowRules.Small with { Zooms = false }, () => new RaceChooseWindow());
}
