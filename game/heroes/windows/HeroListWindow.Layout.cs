namespace Ostrevalde.Game.Heroes;

partial class HeroListWindow
{
    Tabs<string> raceTabs;
    Rows<HeroCard> heroes;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Full, "text_heroes",
    [
        raceTabs = ui.Tabs(races, race => race == "" ? "text_all" : "text_race_" + race, ActionRacePressed,
            [ui.Scroll([heroes = ui.GridRows<HeroCard>()])], CommonResources.GetRaceIcon),
    ]);
}
