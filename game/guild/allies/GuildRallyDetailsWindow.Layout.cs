namespace Ostrevalde.Game.Guild;

partial class GuildRallyDetailsWindow
{
    RallyEntry rallyEntry;
    LocalizedLabel buildingWarning, obstacle;
    Rows<AllyEntry> allies;
    ActionButton recallButton, mainButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_rallies",
    [
        rallyEntry = ui.Make(new RallyEntry()),
        buildingWarning = ui.Strong("text_rally_no_hall", Tone.Bad, Align.Centre),
        ui.Paper([allies = ui.List<AllyEntry>("text_rally_no_allies")]).Grow(),
        ui.Footer([recallButton = ui.Button(Red, "text_send_home", ActionRecallAllies),
            mainButton = ui.Button(Green, "text_join", ActionMainButton)], obstacle = ui.Body(tone: Tone.Bright)),
    ]);
}
