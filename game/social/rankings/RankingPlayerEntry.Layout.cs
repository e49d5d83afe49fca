namespace Ostrevalde.Game.Social;

partial class RankingPlayerEntry
{
    Card card;
    LocalizedLabel placeText, mightText;
    Person person;
    Picture viewSign;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        placeText = ui.Number(digits: 3),
        person = ui.Person().Grow(),
        ui.Icon("might"),
        mightText = ui.Number(digits: 9),
        viewSign = ui.Icon(Signs.Arrow, 16, Tone.Quiet),
    ], gap: Grid.Gap, pressed: ActionPressed);
}
