using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Town;

partial class BuildingWallTabHub
{
    WallGauge wallHp, traps, trapWounds, stations;

    protected override Component Build(Layout ui) => ui.Paper([ui.Scroll(
    [
        stats = ui.Rows<Stat>(),
        ui.Cells(
        [
            wallHp = ui.Make(new WallGauge("", "text_repair_wall", ActionRepairWall)).Named("RepairWall"),
            traps = ui.Make(new WallGauge("unit_Trap_Infantry_1", "text_traps", ActionBuildTraps)).Named("BuildTraps"),
            trapWounds = ui.Make(new WallGauge("icon_golden_hammer", "text_repair_traps", ActionRepairTraps))
                .Named("RepairTraps"),
            stations = ui.Make(new WallGauge("icon_gear_helm_3", "text_building_wall_station_title", ActionStation))
                .Named("Station"),
        ], Grid.Gap),
    ])]);
}

/// <summary>One part of the defence: how much of it stands, and the way to its page.</summary>
/// <param name="icon">None: it is shown later.</param>
public sealed class WallGauge(string icon, string titleId, Action pressed) : View
{
    Picture picture;
    ProgressBar meter;

    public Sprite? Sprite { set => picture.Sprite = value; }

    protected override Component Build(Layout ui) =>
        ui.TallCard([picture = ui.Icon(icon, 136, Tone.Plain), ui.Strong(titleId, align: Align.Centre).Grow(),
            meter = ui.Meter()], pressed);

    public void Show(int now, int most)
    {
        meter.Progress = most > 0 ? (float)now / most : 0;
        meter.Label.Refresh("dynamic_double", $"{now:N0}", $"{most:N0}");
    }
}

partial class BuildingWallTabHpRepair
{
    Picture wall;
    Component progressObject, fullProgressObject;
    ProgressBar progressBar;
    LocalizedLabel currentProgressLabel, currentProgressTimer, fullProgressTimer, wholeLabel;
    ActionButton shortenButton;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper(
        [
            ui.Row([ui.Space(), wall = ui.Icon(size: 160, tone: Tone.Plain), ui.Space()]),
            progressBar = ui.Meter(),
            progressObject = ui.Column(
            [
                ui.Card([ui.Icon("time"), currentProgressLabel = ui.Body().Grow(), currentProgressTimer = ui.Value()]),
                fullProgressObject =
                    ui.Card([ui.Icon("check"), ui.Body("text_wall_whole_in").Grow(), fullProgressTimer = ui.Value()]),
            ]),
            wholeLabel = ui.Body("text_wall_whole", Tone.Quiet, Align.Centre),
        ]).Grow(),
        ui.Footer([shortenButton = ui.Button(Green, "text_button_speed_up", ActionShorten, "skip")]),
    ], Grid.Gap);
}

partial class BuildingWallTabTrapRepair
{
    UnitCare care;

    protected override Component Build(Layout ui) => ui.Column([care = ui.Make(new UnitCare(UnitType.Trap)).Grow()]);
}
