namespace Ostrevalde.Game.Devtools;

sealed class ToolScenes : ISceneFile
{
    public void Add() => Scenes.AddSheet("tool controls", () => Show(new Sample().Draw));

    /// <summary>A tool over the whole screen.</summary>
    static void Show(Action<IGui> draw)
    {
        var thing = World.Current.Stage.Object.Place("Tool");
        thing.Add(new ImmediateGui(draw));
    }

    sealed class Sample
    {
        string name = "Maren", letter = "Dear Maren,\n\nthe bridge has held.";
        int amount = 12;

        public void Draw(IGui gui)
        {
            using var columns = gui.Row();
            using (gui.Column()) DrawFew(gui);
            using (gui.Scroll()) DrawMany(gui);
        }

        void DrawFew(IGui gui)
        {
            gui.Box("Town");
            using (gui.Row())
            {
                gui.Box("Name");
                name = gui.Field(name);
                gui.Button("Rename", enabled: name != "");
            }
            using (gui.Row())
            {
                gui.Box("Amount");
                amount = gui.Number(amount, width: 100);
                gui.Space();
                if (gui.Button("-", enabled: amount > 0)) amount--;
                if (gui.Button("+")) amount++;
            }
            using (gui.Cells())
                foreach (var race in Enum.GetValues<Race>()) gui.Choice($"{race}", race == Race.Elf);
            letter = gui.Area(letter);
            gui.Space(20);
            foreach (var tone in Enum.GetValues<Tone>()) gui.Box($"{tone}: the bridge over the Ostre is open again", tone);
            using (gui.Row())
            {
                gui.Bar("HP: 320", 0.64f, Tone.Bad);
                gui.Bar("UP: 40", 0.4f, Tone.Bright);
            }
            gui.Space();
            gui.Box("At the end of the column");
        }

        static void DrawMany(IGui gui)
        {
            for (var i = 1; i <= 60; i++)
            {
                using var row = gui.Row();
                gui.Box($"{i}");
                gui.Box(i % 7 == 0 ? "A member with a very long name who has said a lot about the weather in the valley"
                    : "A member");
                gui.Button("Kick", enabled: i > 1);
            }
        }
    }
}
