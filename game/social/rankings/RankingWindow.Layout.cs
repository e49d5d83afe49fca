
namespace Ostrevalde.Game.Social;

partial class RankingWindow
{
    Tabs<Contestants> contestants;
    Tabs<Area> areas;
    Rows<RankingPlayerEntry> players;
    Rows<RankingGuildEntry> guilds;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_hud_rankings",
    [
        contestants = ui.Tabs<Contestants>("text_rankings_", ActionSwitch, page:
        [
            areas = ui.Choices<Area>("text_rankings_", ActionSwitch),
            players = ui.List<RankingPlayerEntry>("text_rankings_empty"),
            guilds = ui.List<RankingGuildEntry>("text_rankings_empty"),
        ]),
    ]);
}
