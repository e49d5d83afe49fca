namespace Ostrevalde.Game.Troops;

partial class UnitCare
{
    Component healObject, progressObject;
    LocalizedLabel woundedQuantityLabel, selectedQuantityLabel, noRoomLabel, healTimer;
    Rows<UnitRow> unitDisplays;
    Rows<UnitCount> patients;
    Rows<CostDisplay> costDisplays;
    ActionButton healButton, hardButton;
    Running running;

    protected override Component Build(Layout ui) => ui.Column(
    [
        healObject = ui.Column(
        [
            ui.Paper(
            [
                ui.Row([ui.Body(TextId("wounded")), woundedQuantityLabel = ui.Value(), ui.Space(),
                    ui.Body("text_care_chosen"), selectedQuantityLabel = ui.Value()]),
                unitDisplays = ui.List<UnitRow>(TextId("none")),
                noRoomLabel = ui.Body("text_unit_no_capacity", Tone.Bad, Align.Centre),
                costDisplays = ui.GridRows<CostDisplay>(),
            ]).Grow(),
            ui.Footer(
            [
                hardButton = ui.Price("text_building_upgrade_now", ActionHealHard).Awaiting(RequestTag.Units),
                healButton = ui.Button(Green, TextId("heal"), ActionHeal, "rsrch_healing").Awaiting(RequestTag.Units),
            ], ui.Row([ui.Icon("time", 20), healTimer = ui.Value()])),
        ], Grid.Gap).Grow(),
        progressObject = ui.Column(
        [
            ui.Paper([ui.Scroll([patients = ui.GridRows<UnitCount>()])]).Grow(),
            running = ui.Running(ActionHealCancel, ActionHealSkip, ActionHealSkip),
        ], Grid.Gap).Grow(),
    ], Grid.Gap);
}
