using Ostrevalde.Game.Guild;

namespace Ostrevalde.Game.Social;

partial class RankingGuildEntry
{
    Card card;
    Medal place;
    Banner banner;
    LocalizedLabel nameText, mightText;

    protected override Component Build(Layout ui) => card = ui.Card(
    [
        place = ui.Medal(),
        banner = ui.Make(new Banner()),
        nameText = ui.Strong().Grow(),
        ui.Icon("might"),
        mightText = ui.Number(digits: 9),
        ui.Icon(Signs.Arrow, 16, Tone.Quiet),
    ], gap: Grid.Gap, pressed: ActionPressed);
}
