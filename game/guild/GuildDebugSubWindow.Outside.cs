using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Guild;

/// <summary>For players without a guild: found one, or find one.</summary>
partial class GuildDebugSubWindow
{
    string createGuildName = "", createGuildTag = "", searchGuildPage = "1", searchGuildName = "", inviteGuildId = "";
    GuildRecruitmentStyle? searchGuildStyle;
    GuildValidateInfo? validateInfo;
    GuildInfo[]? searchResult;

    void DrawCreation(IGui gui)
    {
        gui.Box("Guild creation");
        gui.Box("Name");
        createGuildName = gui.Field(createGuildName);
        gui.Box("Tag");
        createGuildTag = gui.Field(createGuildTag);
        if (gui.Button("Create")) Create();
        if (validateInfo is not null) gui.Box(DebugJson.Write(validateInfo));
        if (gui.Button("Check validity")) Guild.FetchValidity(createGuildName, createGuildTag);
    }

    void Create()
    {
        var content = ContentHandler.Instance.guildContent;
        var banner = new GuildBanner(
            content.primaryColors[0].id, content.secondaryColors[0].id, content.bannerShapeOptions[0],
            content.bannerCrestOptions[0]);
        Guild.CreateGuild(new(createGuildName, createGuildTag, content.languageOptions[0], banner));
    }

    void DrawSearch(IGui gui)
    {
        gui.Box("Guild Search");
        var isPage = int.TryParse(searchGuildPage, out var page);
        using (gui.Row())
        {
            gui.Box("Page");
            searchGuildPage = gui.Field(searchGuildPage, isPage ? Tone.Plain : Tone.Bad);
        }
        using (gui.Row())
        {
            gui.Box("Name");
            searchGuildName = gui.Field(searchGuildName);
        }
        if (gui.Button($"Recruit style: {searchGuildStyle}")) searchGuildStyle = Next(searchGuildStyle);
        if (gui.Button("Search", enabled: isPage)) Guild.LoadGuilds(new(page, searchGuildName, searchGuildStyle));
        gui.Box("- Results -");
        if (searchResult is not { Length: > 0 }) gui.Box(searchResult is null ? "-" : "No results");
        foreach (var guild in searchResult ?? []) DrawFound(gui, guild);
    }

    static GuildRecruitmentStyle? Next(GuildRecruitmentStyle? style) => style switch
    {
        null => GuildRecruitmentStyle.Open,
        GuildRecruitmentStyle.Open => GuildRecruitmentStyle.Closed,
        _ => null,
    };

    static void DrawFound(IGui gui, GuildInfo guild)
    {
        using var row = gui.Row();
        gui.Box(guild.name);
        gui.Box($"{guild.memberCount}/{guild.maxMembers}");
        gui.Box($"Might: {guild.might}");
        if (Guild.HasPrivateApplication(guild.id)) gui.Box("Already applied");
        else if (!Guild.CanJoinGuild(guild.id)) gui.Box("Cant join");
        else if (gui.Button(guild.recruitmentStyle == GuildRecruitmentStyle.Open ? "Join" : "Apply"))
            Guild.JoinGuild(guild.id);
    }

    static void DrawOwnApplications(IGui gui)
    {
        gui.Box("My applications");
        if (Guild.privateApplications.Count == 0) gui.Box("No applications");
        foreach (var application in Guild.privateApplications.ToArray())
        {
            using var row = gui.Row();
            if (DebugGUI.Enabled) gui.Box(application.guildId);
            gui.Box(application.guildName);
            if (gui.Button("Cancel")) Guild.CancelPrivateApplication(application.guildId);
        }
    }

    void DrawInvitations(IGui gui)
    {
        Begin(gui, "Invites");
        inviteGuildId = gui.Field(inviteGuildId);
        if (gui.Button("Accept invite")) Guild.AcceptInvitation(inviteGuildId);
    }
}
