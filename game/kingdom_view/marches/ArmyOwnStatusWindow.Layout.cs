namespace Ostrevalde.Game.KingdomView;

partial class ArmyOwnStatusWindow
{
    LocalizedLabel expeditionCount, rallyCount, reason;
    Rows<ArmyOwnStatusEntry> marches;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_title_marches",
    [
        ui.Row([expeditionCount = ui.Strong(tone: Tone.Bright), ui.Space(), rallyCount = ui.Strong(tone: Tone.Bright)]),
        ui.Paper([marches = ui.List<ArmyOwnStatusEntry>("text_marches_none")]).Grow(),
        reason = ui.Small(),
    ]);
}

partial class ArmyOwnStatusEntry
{
    const float RecallWidth = 168;

    Picture icon, infoButton;
    LocalizedLabel taskLabel, destinationLabel, sizeLabel, infoLabel, extraInfoLabel;
    ProgressBar progressBar;
    ExpeditionRecallButton recallButton;
    ActionButton speedupButton;

    protected override Component Build(Layout ui) => ui.Card(
    [
        icon = ui.Icon(size: 40),
        ui.Column(
        [
            ui.Row([taskLabel = ui.Strong(), infoLabel = ui.Small().Grow(), ui.Icon("infantry", 16),
                sizeLabel = ui.SmallValue()]),
            destinationLabel = ui.Small(),
            ui.Row([progressBar = ui.Meter().Grow(), extraInfoLabel = ui.SmallValue()]),
        ], gap: 2).Grow(),
        ui.IconButton("map", ActionShow),
        // What a march lacks leaves its place free, so that all bars are as long.
        ui.Row([infoButton = ui.IconButton("info", ActionInfo)]).AtLeast(40, 0),
        recallButton = ui.Make(new ExpeditionRecallButton(ActionRecall)).AtLeast(RecallWidth, Grid.ButtonHeight),
        ui.Row([speedupButton = ui.Button(Green, "", ActionSpeedup, "skip")]).AtLeast(48, 0),
    ], 12);
}
