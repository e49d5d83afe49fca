namespace Ostrevalde.Game.KingdomView;

partial class IncomingExpeditionsWindow
{
    Rows<IncomingExpeditionEntry> marches;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_title_incoming",
    [
        ui.Paper([marches = ui.List<IncomingExpeditionEntry>("text_incoming_none")]).Grow(),
    ]);
}

partial class IncomingExpeditionEntry
{
    Picture icon;
    LocalizedLabel threatLabel, destinationLabel, sizeLabel;
    ProgressBar progressBar;
    ActionButton infoButton;

    protected override Component Build(Layout ui) => ui.Card(
    [
        icon = ui.Icon(size: 40),
        ui.Column([ui.Row([threatLabel = ui.Strong().Grow(), ui.Icon("infantry", 16), sizeLabel = ui.SmallValue()]),
            destinationLabel = ui.Small(), progressBar = ui.Meter()], gap: 2).Grow(),
        infoButton = ui.Button(Blue, "text_button_info", ActionInfo),
    ], 12);
}
