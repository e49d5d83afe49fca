namespace Ostrevalde.Game.Economy;

partial class TechnologyNode
{
    Card card;
    Panel slot;
    Picture icon, sign;
    LocalizedLabel nameLabel, stateLabel, levelLabel;
    ProgressBar bar;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        slot = ui.Slot([icon = ui.Icon(size: 36, tone: Tone.Plain)], 56),
        ui.Column(
        [
            nameLabel = ui.Strong(),
            ui.Row([bar = ui.Meter().Grow(), levelLabel = ui.SmallValue(), sign = ui.Icon(size: 20),
                stateLabel = ui.SmallStrong().Grow()], Grid.Half),
        ], Grid.Half).Grow(),
    ], pressed: ActionSelected);
}
