namespace Ostrevalde.Game.Devtools;

sealed class UiScenes : ISceneFile
{
    public void Add()
    {
        Scenes.Add("main", () => MainScreen.Build(World.Current));
        Scenes.Add("main, busy", () => Fill(MainScreen.Build(World.Current).Object.Parent!));
        Scenes.Add("popup", () => Popup("Stop building?", "The barracks stay at level 6. Half of what you paid comes back."));
    }

    /// <summary>The player in the middle of a good evening.</summary>
    static void Fill(SceneObject stage)
    {
        var resources = ResourceHandler.Instance;
        void Nothing() { }
        stage.GetBelow<PlayerStatsDisplay>()!.Show(resources.GetHeroIcon("hero_human_1"), 24, 1_284_600, 84, 100);
        stage.GetBelow<BuffDisplayList>()!.Show([("a", resources.GetSprite("buff_production"), "7 h"), ("b", resources.GetSprite("buff_shield"), "2 d"), ("c", resources.GetSprite("buff_build"), "45 m")]);
        stage.GetBelow<OperationList>()!.Show(
        [
            new("build", "build", "Barracks to level 7", 0.62f, "1:12:40", Help: Nothing),
            new("train", "train", "120 archers", 0.84f, "08:15", SpeedUp: Nothing),
            new("research", "research", "Sharper sickles, level 4", 0.2f, "3:40:05", SpeedUp: Nothing),
            new("heal", "heal", "38 wounded to heal"),
            new("trap", "trap", "20 wolf traps", 0.45f, "02:30", SpeedUp: Nothing),
            new("repair", "repair", "12 traps to repair"),
        ]);
        stage.GetBelow<ExtraOperationList>()!.Show(2, "in 04:12", 3, 5);
        stage.GetBelow<MiniatureChat>()!.Show(
        [
            ("1", "Tamsin", "Does anybody trade ore for wood?", Tone.Quiet), ("2", "Orla", "Can someone help with my academy?", Tone.Good), ("3", "Maren", "On my way!", Tone.Good),
            ("4", "Osk", "The old toll road is open again.", Tone.Quiet), ("5", "Ilveth", "The rally starts at dawn. Bring archers!", Tone.Good),
        ]);
        stage.GetBelow<DailyClaims>()!.Claim = Nothing;
    }

    static void Popup(string title, string text) => Open(Window.Type.GenericPopup, new GenericPopupWindow.Data
    {
        title = title,
        description = text,
        actionList = [new("button_no", null, Red), new("button_yes", null, Green)],
    });

    static void Open(Window.Type type, Window.IData? data = null)
    {
        MainScreen.Build(World.Current);
        WindowController.Instance.ForceOpen(null, type, data: data);
    }
}
