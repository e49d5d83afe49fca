using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Tutorial;

sealed class TutorialScenes : ISceneFile
{
    public void Add()
    {
        Scenes.Add("race choice", () =>
        {
            ContentHandler.Instance.otherContent = new()
            {
                races = [new("human", ""), new("elf", ""), new("orc", ""), new("dwarf", ""), new("undead", "")],
            };
            MainScenes.Open(Window.Type.ChooseRace);
        });
        Scenes.Add("guide, talk", () => Guide(overlay => overlay.ShowFullOverlay(() => { }), "tutorial_introduction", "tutorial_continue"));
        Scenes.Add("guide, button", () => Guide(overlay =>
            overlay.ShowFocusOverlay(new(new TutorialTarget("HubBuild").GetPlace, () => { }) { Padding = 4 }), "tutorial_press_build"));
        Scenes.Add("guide, building", () => Guide(overlay =>
            overlay.ShowFocusOverlay(new(GetBarracks, () => { }, TutorialFocusMask.Circle)), "tutorial_press_your_barracks"));
    }

    static void Guide(Action<TutorialOverlay> show, string textId, string continueTextId = "")
    {
        TownScenes.Open();
        var stage = World.Current.Stage.Object;
        // What would distract is hidden until it has been explained.
        stage.GetBelow<MiniatureChat>()!.IsActive = stage.GetBelow<OperationList>()!.IsActive = false;
        foreach (var (id, amount) in new[] { ("food", 4200), ("wood", 3600), ("stone", 1800), ("ore", 900), ("gold", 2500) })
            GameResourceManager.Instance.Set(id, amount);
        var overlay = TutorialOverlay.Create();
        show(overlay);
        overlay.ShowAdvisor(textId, continueTextId);
    }

    static SKRect? GetBarracks()
    {
        var map = ((TownMapPane)WindowController.Instance.GetReferencedWindow(Window.Type.TownMap)).controller;
        return map.FindObject("barracks") is { } barracks ? TownMapTutorialPane.Around(map.GetScreenPosition(barracks)) : null;
    }
}
