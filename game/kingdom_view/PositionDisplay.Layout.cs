namespace Ostrevalde.Game.KingdomView;

partial class PositionDisplay
{
    Place place;

    protected override Component Build(Layout ui) => place = ui.Place(ActionGoToCoord);
}
