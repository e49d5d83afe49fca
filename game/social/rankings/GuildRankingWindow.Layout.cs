
namespace Ostrevalde.Game.Social;

partial class GuildRankingWindow
{
    Rows<RankingPlayerEntry> members;

    protected override Frame Build(Layout ui) =>
        ui.Frame(FrameSize.Large, "text_rankings_guild",
            [ui.Paper([members = ui.List<RankingPlayerEntry>("text_rankings_empty")]).Grow()]);
}
