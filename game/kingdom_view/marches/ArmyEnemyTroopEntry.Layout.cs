using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.KingdomView;

partial class ArmyEnemyTroopEntry
{
    Picture icon;
    LocalizedLabel nameLabel, quantityLabel;

    protected override Component Build(Layout ui) =>
        ui.Card([icon = ui.Icon(size: 40), nameLabel = ui.Strong().Grow(), quantityLabel = ui.Value()], 12);
}

partial class MarchingHero
{
    HeroDisplay face;

    protected override Component Build(Layout ui) => face = ui.Make(new HeroDisplay());
}
