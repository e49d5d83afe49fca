namespace Ostrevalde.Game.Troops;

partial class BuildingBaseTabUnitDisplay
{
    Rows<UnitTierGroupDisplay> tiers;
    Running running;
    LocalizedLabel ownedLabel, totalUnitCountDisplay, totalUnitMightDisplay;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper(
        [
            ui.Row(
            [
                ownedLabel = ui.Body(), totalUnitCountDisplay = ui.Value(), ui.Space(),
                ui.Icon("stat_Might", 20), totalUnitMightDisplay = ui.Value(),
            ]),
            ui.Scroll([tiers = ui.Rows<UnitTierGroupDisplay>(Grid.Gap)]),
        ]).Grow(),
        running = ui.Running(ButtonCancel, ButtonSpeedUp, ButtonSpeedUp),
    ], gap: Grid.Gap);
}
