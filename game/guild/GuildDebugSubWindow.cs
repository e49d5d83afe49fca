using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Guild;

/// <summary>The console's page about the own guild, or about finding one.</summary>
public sealed partial class GuildDebugSubWindow : DebugSubWindow
{
    static GuildManager Guild => GuildManager.Instance;

    public override string Name => "Guilds";

    /// <summary>While it is watched, the guild is asked for news every second.</summary>
    protected override void OnEnabled()
    {
        Guild.SetGuildFocused(true);
        Follow(GuildManager.GuildSearchCompletedEvent, (_, guilds) => searchResult = guilds);
        Follow(GuildManager.ValidateInfoReceivedEvent, names => validateInfo = names);
    }

    protected override void OnDisabled() => Guild.SetGuildFocused(false);

    public override void OnGUI(IGui gui)
    {
        if (!Guild.IsInGuild) DrawOutside(gui);
        else if (Guild.GetOwnGuildInfo() is { } guild) DrawInside(gui, guild);
        else DrawLost(gui);
    }

    static void DrawLost(IGui gui)
    {
        gui.Box("User marked as in guild, but there's no guild object");
        if (gui.Button("Refresh")) Guild.LoadOwnGuild();
        if (gui.Button("Leave")) Guild.LeaveGuild();
    }

    void DrawInside(IGui gui, GuildInfo guild)
    {
        using var columns = gui.Row();
        using (gui.Scroll())
        {
            DrawGuild(gui, guild);
            DrawEdit(gui);
            DrawChat(gui);
            DrawDiplomacyChat(gui);
        }
        using (gui.Scroll())
        {
            DrawMembers(gui, guild);
            DrawApplications(gui);
            DrawInviting(gui);
            DrawSupply(gui);
        }
        using (gui.Scroll())
        {
            DrawGifts(gui, guild);
            DrawServerDebug(gui);
        }
    }

    void DrawOutside(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column()) DrawCreation(gui);
        using (gui.Column()) DrawSearch(gui);
        using (gui.Column())
        {
            DrawOwnApplications(gui);
            DrawInvitations(gui);
            DrawDiplomacyChat(gui);
        }
    }

    /// <summary>A heading, with some room above it.</summary>
    static void Begin(IGui gui, string section)
    {
        gui.Space(20);
        gui.Box(section, Tone.Bright);
    }
}
