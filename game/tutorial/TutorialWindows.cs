namespace Ostrevalde.Game.Tutorial;

sealed class TutorialWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.ChooseRace, () => new RaceChooseWindow());

        WindowTable.AddRow("race_choose_entry", () => new RaceChooseEntry());
    }
}
