namespace Ostrevalde.Game.Tutorial;

partial class RaceChooseEntry
{
    Picture landImage, castleImage, flagImage, decalImage, iconImage;
    LocalizedLabel raceLabel;

    protected override Component Build(Layout ui) => ui.TallCard(
    [
        ui.Layers([landImage = ui.Backdrop(), ui.Column([ui.Space(), castleImage = ui.Backdrop(height: 200)]), Banner(ui).Pinned(Pin.At(0.5f, 0))]).Grow(),
        raceLabel = ui.Heading(align: Align.Centre),
    ], ActionPressed, name: "Race");

    Component Banner(Layout ui) => ui.Layers([flagImage = ui.Backdrop(72, 120), decalImage = ui.Backdrop(), iconImage = ui.Icon(size: 48)]);
}
