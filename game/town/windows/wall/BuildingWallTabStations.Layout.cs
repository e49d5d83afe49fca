using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.Town;

partial class BuildingWallTabStationOverview
{
    StationSlotGroup slotGroup;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper([ui.Body("text_station_desc", align: Align.Centre),
            slotGroup = ui.Make(new StationSlotGroup(_ => ActionSlotAreaPressed()))]).Grow(),
        ui.Footer([ui.Button(Blue, "text_station_change", ActionSlotAreaPressed, "heroes")]),
    ], Grid.Gap);
}

partial class BuildingWallTabStationDetails
{
    StationSlotGroup slotGroup;
    Rows<HeroEffect> skillEffects;
    LocalizedLabel skillEffectNoneGroup;
    Rows<StationHeroDisplay> heroDisplays;
    ActionButton cancelButton, confirmButton;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper(
        [
            slotGroup = ui.Make(new StationSlotGroup(ActionSlotPressed)),
            ui.Scroll(
            [
                skillEffectNoneGroup = ui.Body("text_station_no_skills", Tone.Quiet, Align.Centre),
                skillEffects = ui.Rows<HeroEffect>(Grid.Half),
                heroDisplays = ui.GridRows<StationHeroDisplay>(),
            ]),
        ]).Grow(),
        ui.Footer([cancelButton = ui.Button(Red, "button_cancel", ActionCancel),
            confirmButton = ui.Button(Green, "button_confirm", ActionConfirm)]),
    ], Grid.Gap);
}
