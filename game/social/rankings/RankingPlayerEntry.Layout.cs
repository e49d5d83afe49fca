namespace Ostrevalde.Game.Social;

partial class RankingPlayerEntry
{
    Card card;
    Medal place;
    Person person;
    LocalizedLabel mightText;
    Picture viewSign;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        place = ui.Medal(),
        person = ui.Person().Grow(),
        ui.Icon("might"),
        mightText = ui.Number(digits: 9),
        viewSign = ui.Icon(Signs.Arrow, 16, Tone.Quiet),
    ], gap: Grid.Gap, pressed: ActionPressed);
}
