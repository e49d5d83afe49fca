namespace Ostrevalde.Game.Social;

sealed class SocialWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.Rankings, () => new RankingWindow());
        WindowTable.Add(Window.Type.RankingPlayerDetails, () => new RankingPlayerDetailsWindow());
        WindowTable.Add(Window.Type.GuildRankings, () => new GuildRankingWindow());

        WindowTable.AddRow("ranking_player_entry", () => new RankingPlayerEntry());
        WindowTable.AddRow("ranking_guild_entry", () => new RankingGuildEntry());
    }
}
