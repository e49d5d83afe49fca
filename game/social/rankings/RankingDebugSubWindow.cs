using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Social;

/// <summary>The console's page with all leaderboards side by side.</summary>
public sealed class RankingDebugSubWindow : DebugSubWindow
{
    static RankingManager Rankings => RankingManager.Instance;
    static string? Kingdom => KingdomMapHelper.ConvertKingdomMapId(KingdomMapManager.Instance.MainMapId);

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
        var players = Rankings.GetPlayerRanking(type)!.players;
        var isWanted = DrawBoard(gui, type, "No players", players.Select(player => (player.id, player.name, player.guildTag, player.might)));
        if (isWanted && type == RankingType.GuildPlayers) Rankings.LoadPlayerRankingGuild();
        else if (isWanted) Rankings.LoadPlayerRanking(type, Kingdom);
    }

    static void DrawGuilds(IGui gui, RankingType type)
    {
        var guilds = Rankings.GetGuildRanking(type)!.guilds;
        var isWanted = DrawBoard(gui, type, "No guilds", guilds.Select(guild => (guild.id, guild.name, (string?)guild.tag, guild.might)));
        if (isWanted) Rankings.LoadGuildsRanking(type, Kingdom);
    }

    /// <summary>Returns whether it is to be loaded.</summary>
    static bool DrawBoard(IGui gui, RankingType type, string none, IEnumerable<(string Id, string Name, string? Tag, long Might)> entries)
    {
        using var column = gui.Column();
        gui.Box($"{type}");
        var isWanted = gui.Button("Load");
        if (entries.Any()) DrawEntries(gui, entries.Prepend(("Id", "Name", "Tag", -1)));
        else gui.Box(none);
        return isWanted;
    }

    static void DrawEntries(IGui gui, IEnumerable<(string Id, string Name, string? Tag, long Might)> entries)
    {
        using var scroll = gui.Scroll();
        foreach (var (id, name, tag, might) in entries)
        {
            using var row = gui.Row();
            if (DebugGUI.Enabled) gui.Box(id);
            gui.Box(name);
            gui.Box(tag ?? "");
            gui.Box(might < 0 ? "Might" : $"{might}");
        }
    }
}
