using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Troops;

partial class UnitTrainWindow
{
    Picture icon;
    LocalizedLabel ownedLabel, mightLabel, timeDisplay;
    UnitStatGraph troopStatGraph, trapStatGraph;
    Component researchObject, noCapacityGroup, footer;
    RequirementList costDisplayList;
    QuantityPicker quantityPicker;
    ActionButton dismissButton, hardButton, trainButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "",
    [
        ui.Paper([ui.Scroll(
        [
            ui.Row(
            [
                ui.Column(
                [
                    ui.Row([icon = ui.Icon(size: 96),
                        ui.Column([ownedLabel = ui.Strong(), mightLabel = ui.Body()], gap: 0).Grow()], Grid.Gap),
                    quantityPicker = ui.AmountLine(SliderQuantityChanged),
                    noCapacityGroup = ui.Body("text_unit_no_capacity", Tone.Quiet),
                ]).Grow(),
                troopStatGraph = ui.Make(new UnitStatGraph(UnitStat.Attack, UnitStat.Speed, UnitStat.Capacity,
                    UnitStat.Upkeep, UnitStat.Health, UnitStat.Defense)),
                trapStatGraph = ui.Make(new UnitStatGraph(UnitStat.Attack, UnitStat.Health, UnitStat.Defense)),
            ], Grid.Gap),
            costDisplayList = ui.Make(new RequirementList()),
            researchObject =
                ui.Column([ui.Body("text_unit_locked", align: Align.Centre),
                    ui.Row([ui.Space(), ui.Button(Blue, "text_button_academy", ActionResearch, "icon_research"),
                        ui.Space()])], Grid.Gap),
        ])]).Grow(),
        footer = ui.Footer(
        [
            dismissButton = ui.Button(Red, "text_button_dismiss", ActionDismiss),
            hardButton = ui.Price("text_building_upgrade_now", ActionTrainHard),
            trainButton = ui.Button(Green, "text_button_train_timed", ActionTrain, "attack"),
        ], ui.Row([ui.Icon("time", 20), timeDisplay = ui.Value()])),
    ]);
}
