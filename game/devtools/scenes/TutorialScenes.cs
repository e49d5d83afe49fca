using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Devtools;

sealed class TutorialScenes : ISceneFile
{
    public void Add() => Scenes.Add("race choice", () =>
    {
        ContentHandler.Instance.otherContent = new() { races = [new("human", ""), new("elf", ""), new("orc", ""),
            new("dwarf", ""), new("undead", "")] };
        UiScenes.Open(Window.Type.ChooseRace);
    });
}
