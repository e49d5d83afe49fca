namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>Below the field: back, stop, one step on, and the whole battle as a line.</summary>
sealed class BattleControls(BattleVis battle, Forecast forecast, Action toggleDetails) : View, IStepped
{
    const int StepTicks = 10, RewindTicks = 5 * Time.TicksPerSecond;

    Slider line;
    LocalizedLabel now, end;
    ActionButton play, pause;

    protected override Component Build(Layout ui)
    {
        line = ui.Slider(tick => battle.GoTo((int)tick)).Grow();
        line.Most = forecast.EndTick;
        line.IsWhole = true;
        line.Object.Add(new DeedMarks(line, forecast));
        var bar = ui.Row(
        [
            ui.Button(Blue, "", Rewind, "rewind"), play = ui.Button(Green, "", Play, "play"),
            pause = ui.Button(Green, "", Pause, "pause"), ui.Button(Blue, "", Step, "step"),
            now = ui.Value(), line, end = ui.Value(Tone.Quiet), ui.IconButton("stats", toggleDetails, "Details").Toggling(),
        ], 12);
        now.Rect.LeastWidth = 40;
        end.RefreshExplicit(Clock(forecast.EndTick));
        var plate = new SceneObject("Controls") { Ground = Ground.Night };
        plate.Add(new Panel(Kit.Float));
        plate.Place(bar.Grow().Object);
        plate.Rect.Pin = new(0.5f, 1, 0.5f, 1, 0, -12);
        plate.Rect.OwnWidth = 880;
        return plate.Add(new Row(0, new(16, 10, 16, 12)));
    }

    void IStepped.Step()
    {
        now.RefreshExplicit(Clock(battle.CurrentTick));
        line.SetSilently(battle.CurrentTick);
        pause.IsActive = battle.SimPlaying && !battle.SimEnded;
        play.IsActive = !pause.IsActive;
    }

    void Rewind() => battle.RewindBattle(RewindTicks);
    void Pause() => battle.SimPlaying = false;
    void Step() => battle.PlayBattle(StepTicks);

    void Play()
    {
        if (battle.SimEnded) battle.Restart();
        battle.SimPlaying = true;
    }

    static string Clock(int tick) => $"{tick / 6000}:{tick / 100 % 60:00}";

    /// <summary>What has happened stands on the line: the own side's deeds above, the others' below.</summary>
    sealed class DeedMarks(Slider line, Forecast forecast) : Component
    {
        const float Size = 18;

        public override void Draw(DrawList list, SKRect box, Ground ground)
        {
            foreach (var deed in forecast.Deeds.Where(deed => deed.Tick <= line.Value))
            {
                var x = box.Left + line.Knob / 2 + (box.Width - line.Knob) * deed.Tick / forecast.EndTick - Size / 2;
                var y = deed.ByFirstSide ? box.Top - 7 : box.Bottom - Size + 7;
                var colour = deed.ByFirstSide ? Palette.Gold200 : Palette.MadderBright;
                list.Image(Icons.Of(deed.Sign), SKRect.Create(x, y, Size, Size), colour);
            }
        }
    }
}
