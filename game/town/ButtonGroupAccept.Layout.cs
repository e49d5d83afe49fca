
namespace Ostrevalde.Game.Town;

partial class ButtonGroupAccept
{
    FloatingButtons buttons;
    Tile acceptButton;

    protected override Component Build(Layout ui) => buttons = ui.FloatingButtons(
    [
        ui.Tile(Kit.Red, Ground.Stone, "cancel", "text_town_cancel", ActionCancelBuildingGhost),
        ui.Tile(Kit.Float, Ground.Night, "rotate", "text_town_rotate", ActionRotateBuildingGhost),
        acceptButton = ui.Tile(Kit.Green, Ground.Stone, "check", "text_town_accept", ActionAcceptBuildingGhost)
            .WithSound(AudioButton.ButtonSound.BUILD),
    ], TownMapPane.mainScreen);
}
