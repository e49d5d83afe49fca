using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Town;

partial class BuildingGenericTabInfo
{
    LocalizedLabel description;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper([ui.Scroll([description = ui.Body(), stats = ui.Rows<Stat>()])]).Grow(),
        ui.Footer([ui.Button(Blue, "text_building_all_levels", ButtonShowInfo, "stats")]),
    ], gap: Grid.Gap);
}

partial class BuildingGenericTabUpgradeRequirements
{
    LocalizedLabel upgradeText;
    ActionButton upgradeButton, hardButton;
    RequirementList requirementList;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper([ui.Scroll([stats = ui.Rows<Stat>(), ui.Heading("text_building_needs"),
            requirementList = ui.Make(new RequirementList())])]).Grow(),
        ui.Footer(
        [
            hardButton = ui.Price("text_building_upgrade_now", ActionUpgradeHard).Awaiting(RequestTag.Town),
            upgradeButton = ui.Button(Green, "text_town_upgrade", ActionUpgrade, "icon_upgrade").Awaiting(RequestTag.Town)
                .WithSound(AudioButton.ButtonSound.BUILD),
        ], ui.Row([ui.Icon("time", 20), upgradeText = ui.Value()])),
    ], gap: Grid.Gap);
}

partial class BuildingGenericTabUpgradeProgress
{
    Running running;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Paper([ui.Scroll([stats = ui.Rows<Stat>()])]).Grow(),
        running = ui.Running(ButtonCancel, ButtonRequestHelp, ButtonSpeedUp),
    ], gap: Grid.Gap);
}
