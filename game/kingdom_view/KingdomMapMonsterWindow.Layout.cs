namespace Ostrevalde.Game.KingdomView;

partial class KingdomMapMonsterWindow
{
    PositionDisplay position;
    ModelPreviewer model;
    LocalizedLabel remainingTime, huntCost, travelTime, attackBonus, reason;
    ProgressBar hpBar, energyBar;
    Rows<MonsterDrop> drops;
    ActionButton huntButton, huntMultiButton;
    Component huntButtonGroup, guildButtonGroup, academyButtonGroup;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.MediumRight, "",
    [
        ui.Row([position = ui.Position(this), ui.Space(), remainingTime = ui.SmallValue(Tone.Bright),
            ui.IconButton("star", ActionCreateBookmark)]),
        ui.Row([ui.PaperDeep([model = ui.Model(170)]), Figures(ui).Grow()], Grid.Gap),
        ui.Row([ui.Icon("icon_energy", 24), energyBar = ui.Meter().Grow(), ui.IconButton("add", ActionRefillEnergy),
            huntCost = ui.SmallValue(Tone.Bright)]),
        huntButtonGroup = ui.Footer([huntMultiButton = ui.Button(Blue, "text_button_hunt_multi", ActionHuntMulti),
            huntButton = ui.Button(Green, "text_button_hunt", ActionHunt, "attack")],
            reason = ui.Small()),
        guildButtonGroup = ui.Footer([ui.Button(Blue, "text_button_join_guild", ActionJoin, "guild")],
            ui.Body("text_hunt_needs_guild", Tone.Bright)),
        academyButtonGroup = ui.Footer([ui.Button(Blue, "text_button_academy", ActionResearch, "research")],
            ui.Body("text_hunt_needs_research", Tone.Bright)),
    ]);

    Component Figures(Layout ui) => ui.Paper(
    [
        ui.Row([ui.Icon("health", 20, Tone.Bad), hpBar = ui.Meter().Grow()]),
        ui.Row([ui.Icon("time", 20, Tone.Quiet), ui.Small("text_travel_time").Grow(), travelTime = ui.Value()]),
        ui.Row([ui.Icon("attack", 20, Tone.Quiet), ui.Small("text_hunt_bonus").Grow(), attackBonus = ui.Value()]),
        drops = ui.RowOf<MonsterDrop>(),
    ], Grid.Unit);
}

partial class MonsterDrop
{
    Item item;

    protected override Component Build(Layout ui) => item = ui.Item();
}
