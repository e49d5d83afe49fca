using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.HeroBattle.Vis;

// For whoever wants to know it exactly.
partial class BattleVis
{
    static readonly int[] steps = [1, 5, 10, 20];

    public void DrawPanel(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column(width: 240)) DrawActors(gui, Side.SideA);
        gui.Space();
        using (gui.Column(width: 400)) DrawControls(gui);
        gui.Space();
        using (gui.Column(width: 240)) DrawActors(gui, Side.SideB);
    }

    public static string FormatTick(int tick) => $"{tick / 6000} : {tick % 6000 / 100}.{tick % 6000 % 100}";

    void DrawControls(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Time");
            gui.Box(FormatTick(CurrentTick));
            gui.Box($"Tick: {CurrentTick}");
            gui.Box($"Buffer: {tickBuffer:0.00}");
        }
        using (gui.Row())
        {
            if (gui.Button("Restart")) Restart();
            if (SimEnded) gui.Box("Sim ended");
            else if (gui.Button(SimPlaying ? "Pause" : "Play")) SimPlaying = !SimPlaying;
        }
        using (gui.Row())
            foreach (var ticks in steps)
                if (gui.Button($"+{ticks}t")) PlayBattle(ticks);
        using (gui.Row())
            foreach (var ticks in steps)
                if (gui.Button($"-{ticks}t")) RewindBattle(ticks);
    }

    void DrawActors(IGui gui, Side side)
    {
        gui.Box($"Side: {side}");
        foreach (var actor in actors.Where(actor => actor.Side == side))
        {
            gui.Box(actor.SimActor.name);
            using (gui.Row())
            {
                gui.Bar($"HP: {actor.Health:0.##}", (float)(actor.Health / actor.SimActor.maxHealth.Value), Tone.Bad);
                gui.Bar($"UP: {actor.SimActor.up.Value}", (float)(actor.SimActor.up.Value / actor.SimActor.maxUp.Value),
                    Tone.Bright);
            }
            foreach (var effect in actor.ActiveEffects)
            {
                using var row = gui.Row();
                gui.Space(20);
                gui.Box(effect);
            }
        }
    }
}
