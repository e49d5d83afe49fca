namespace Ostrevalde.Game.Tutorial;

partial class RaceChooseEntry
{
    Picture castleImage, decalImage, flagImage, iconImage;
    LocalizedLabel raceLabel;

    protected override Component Build(Layout ui) => ui.TallCard(
    [
        ui.Layers([flagImage = ui.Icon(Signs.Banner, 120), decalImage = ui.Icon(Signs.Trim, 120), iconImage = ui.Icon(size: 48)]),
        ui.PaperDeep([castleImage = ui.Icon(size: 128)]),
        raceLabel = ui.Heading(align: Align.Centre),
    ], ActionPressed, name: "Race");
}
