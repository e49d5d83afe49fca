using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.Social;

/// <summary>The console's page with all leaderboards side by side.</summary>
public sealed class RankingDebugSubWindow : DebugSubWindow
{
    static RankingManager Rankings => RankingManager.Instance;
    /// <summary>The one on the map, which need not be the player's own.</summary>
    static string? Kingdom => KingdomMapManager.Instance.CurrentMapFullId;

    sealed record Entry(string Id, string Name, string? Tag, string Might);

    public override string Name => "Rankings";

    public override void OnGUI(IGui gui)
    {
        using var boards = gui.Row();
        DrawPlayers(gui, RankingType.OverallPlayers);
        DrawPlayers(gui, RankingType.KingdomPlayers);
        DrawPlayers(gui, RankingType.ElitePlayers);
        if (GuildManager.Instance.IsInGuild) DrawPlayers(gui, RankingType.GuildPlayers);
        DrawGuilds(gui, RankingType.OverallGuilds);
        DrawGuilds(gui, RankingType.KingdomGuilds);
        DrawGuilds(gui, RankingType.EliteGuilds);
    }

    static void DrawPlayers(IGui gui, RankingType type)
    {
        var players = Rankings.GetPlayerRanking(type)!.players.Select(player =>
            new Entry(player.id, player.name, player.guildTag, $"{player.might}"));
        var isWanted = DrawBoard(gui, type, "No players", players);
        if (isWanted && type == RankingType.GuildPlayers) Rankings.LoadPlayerRankingGuild();
        else if (isWanted) Rankings.LoadPlayerRanking(type, Kingdom);
    }

    static void DrawGuilds(IGui gui, RankingType type)
    {
        var guilds = Rankings.GetGuildRanking(type)!.guilds.Select(guild =>
            new Entry(guild.id, guild.name, guild.tag, $"{guild.might}"));
        var isWanted = DrawBoard(gui, type, "No guilds", guilds);
        if (isWanted) Rankings.LoadGuildsRanking(type, Kingdom);
    }

    /// <summary>Returns whether it is to be loaded.</summary>
    static bool DrawBoard(IGui gui, RankingType type, string none, IEnumerable<Entry> entries)
    {
        using var column = gui.Column();
        gui.Box($"{type}");
        var isWanted = gui.Button("Load");
        if (entries.Any()) DrawEntries(gui, entries.Prepend(new("Id", "Name", "Tag", "Might")));
        else gui.Box(none);
        return isWanted;
    }

    static void DrawEntries(IGui gui, IEnumerable<Entry> entries)
    {
        using var scroll = gui.Scroll();
        foreach (var (id, name, tag, might) in entries)
        {
            using var row = gui.Row();
            if (DebugGUI.Enabled) gui.Box(id);
            gui.Box(name);
            gui.Box(tag ?? "");
            gui.Box(might);
        }
    }
}
