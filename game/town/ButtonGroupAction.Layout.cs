
namespace Ostrevalde.Game.Town;

partial class ButtonGroupAction
{
    internal const float ButtonSize = 64, ButtonEdge = 8;

    FloatingButtons buttons;
    Tile buttonDemolish, buttonSpecial, buttonUpgrade;

    protected override Component Build(Layout ui) => buttons = ui.FloatingButtons(
    [
        buttonDemolish = ui.Tile(Kit.Float, Ground.Night, "demolish", "text_town_demolish", ActionBuildingDemolish,
            ButtonSize, ButtonEdge),
        ui.Tile(Kit.Float, Ground.Night, "info", "text_town_info", ActionBuildingInfo, ButtonSize, ButtonEdge),
        ui.Tile(Kit.Float, Ground.Night, "stats", "text_town_stats", ActionBuildingStats, ButtonSize, ButtonEdge),
        buttonSpecial = ui.Tile(Kit.Gold, Ground.Gold, "icon_town", "text_town_enter", ActionSpecial, ButtonSize,
            ButtonEdge),
        buttonUpgrade = ui.Tile(Kit.Green, Ground.Stone, "icon_upgrade", "text_town_upgrade", ActionBuildingUpgrade,
            ButtonSize, ButtonEdge),
    ], TownMapPane.mainScreen);
}
