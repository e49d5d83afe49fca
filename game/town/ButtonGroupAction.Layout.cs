
namespace Ostrevalde.Game.Town;

partial class ButtonGroupAction
{
    FloatingButtons buttons;
    Tile buttonDemolish, buttonSpecial, buttonUpgrade;

    protected override Component Build(Layout ui) => buttons = ui.FloatingButtons(
    [
        buttonDemolish = ui.Tile(Kit.Float, Ground.Night, "demolish", "text_town_demolish", ActionBuildingDemolish),
        ui.Tile(Kit.Float, Ground.Night, "info", "text_town_info", ActionBuildingInfo),
        ui.Tile(Kit.Float, Ground.Night, "stats", "text_town_stats", ActionBuildingStats),
        buttonSpecial = ui.Tile(Kit.Gold, Ground.Gold, "icon_town", "text_town_enter", ActionSpecial),
        buttonUpgrade = ui.Tile(Kit.Green, Ground.Stone, "icon_upgrade", "text_town_upgrade", ActionBuildingUpgrade),
    ], TownMapPane.mainScreen);
}
