namespace Ostrevalde.Game.Social;

partial class RankingGuildEntry
{
    Card card;
    LocalizedLabel placeText, nameText, mightText;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        placeText = ui.Number(digits: 3),
        ui.Icon("guild", 40),
        nameText = ui.Strong().Grow(),
        ui.Icon("might"),
        mightText = ui.Number(digits: 12),
        ui.Icon(Signs.Arrow, 16, Tone.Quiet),
    ], gap: Grid.Gap, pressed: ActionPressed);
}
