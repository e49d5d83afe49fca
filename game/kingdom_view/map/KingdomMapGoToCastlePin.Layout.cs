namespace Ostrevalde.Game.KingdomView;

partial class KingdomMapGoToCastlePin
{
    Picture icon, arrow;
    LocalizedLabel distanceLabel;

    protected override Component Build(Layout ui) =>
        ui.FloatButton([icon = ui.Icon(size: 40), distanceLabel = ui.Value(Tone.Bright),
            arrow = ui.Icon(Signs.Pointer, 28)], new(6, 2, 10, 2), ActionPressed);
}
