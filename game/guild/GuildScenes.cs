using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Social;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Guild;

/// <summary>The guild's windows, seen by its leader, by somebody new, and from outside.</summary>
sealed class GuildScenes : ISceneFile
{
    const string Long =
        "The Honourable and Ancient Company of All Who Ever Crossed the Old Toll Road Without Paying, and Their Goats";

    static GuildManager Guild => GuildManager.Instance;

    public void Add()
    {
        Add("guild", Window.Type.GuildMain, new GuildWindow.Data());
        Add("guild, newcomer", Window.Type.GuildMain, new GuildWindow.Data(), () => SampleGuild.Join(GuildRules.Newcomer));
        Add("guild, long message", Window.Type.GuildMain, new GuildWindow.Data(),
            () => SampleGuild.Join(message: string.Join(' ', Long, Long, Long)));
        Add("guild, from outside", Window.Type.GuildMain, () => new GuildWindow.Data("g1", Other(1)));
        Add("guild, members", Window.Type.GuildMembersList, new GuildMembersListWindow.Data());
        Add("guild, members, thirty", Window.Type.GuildMembersList, new GuildMembersListWindow.Data(),
            () => SampleGuild.Join(others: 29));
        Add("guild, member", Window.Type.GuildMember, () => new GuildMemberWindow.Data(Guild.GetMemberInfo("m3")!));
        Add("guild, member, ranks", Window.Type.GuildMember,
            () => new GuildMemberWindow.Data(Guild.GetMemberInfo("m3")!, showsRanks: true));
        Add("guild, settings", Window.Type.GuildSettings);
        Add("guild, delete", Window.Type.GuildDelete);
        Add("guild, assist", Window.Type.GuildAssist);
        Add("guild, help", Window.Type.GuildHelp);
        Add("guild, help, nobody", Window.Type.GuildHelp, fill: () => SampleGuild.Join(others: 0));
        Add("guild, gifts", Window.Type.GuildGift);
        Add("guild, supply", Window.Type.GuildSupply, () => new GuildSupplyWindow.Data(Guild.GetMemberInfo("m3")!));
        Add("guild, garrison", Window.Type.GuildMilitaryAssist,
            new GuildMilitaryAssistWindow.Data(MilitaryAssist.Type.Garrison));
        Add("guild, reinforcements", Window.Type.GuildMilitaryAssist,
            new GuildMilitaryAssistWindow.Data(MilitaryAssist.Type.Reinforce));
        Add("guild, rallies", Window.Type.GuildRally, new GuildRallyWindow.Data());
        Add("guild, rallies, none", Window.Type.GuildRally, new GuildRallyWindow.Data(), () => SampleGuild.Join());
        Add("guild, rally", Window.Type.GuildRallyDetails,
            () => new GuildRallyDetailsWindow.Data(Guild.RallyInfo.GetRallies()[0]));
        Add("guild, found", Window.Type.GuildCreate, fill: SampleGuild.FillTables);
        Add("guild, banner", Window.Type.GuildLogoDesign,
            new GuildLogoDesignWindow.Data(new("B03A2E", "F2EBDC", "swallow", "kettle"), _ => { }));
        Add("guild, language", Window.Type.GuildLanguage, new GuildLanguageWindow.Data(_ => { }, "DE"));
        Add("guild, none", Window.Type.GuildPopup, fill: () => { });
        Scenes.Add("guild, join", () =>
        {
            Open(Window.Type.GuildJoin);
            GuildManager.GuildSearchCompletedEvent.Invoke(new(page: 1), [.. Enumerable.Range(0, 12).Select(Other)]);
        });
        Add("guild, board", Window.Type.GuildDiplomacy, new GuildDiplomacyWindow.Data("gltb"));
    }

    static GuildInfo Other(int number) => Guild.ConvertGuild(Tell(number));

    static GuildInfoResponse Tell(int number) =>
        SampleGuild.Tell($"g{number}", number == 1 ? Long[..20] : "Old Toll Riders", GuildRules.Newcomer, 3 + number);

    static void Add(string name, Window.Type type, Window.IData? data = null, Action? fill = null) =>
        Scenes.Add(name, () => Open(type, () => data, fill));

    static void Add(string name, Window.Type type, Func<Window.IData> data) => Scenes.Add(name, () => Open(type, data));

    static void Open(Window.Type type, Func<Window.IData?>? data = null, Action? fill = null)
    {
        MainScenes.PrepareRequests();
        if (fill is null)
        {
            SampleGuild.Join();
            SampleGuild.March();
        }
        else fill();
        SampleBag.Fill();
        MainScreen.Build(World.Current);
        World.Current.Step(0);
        WindowController.Instance.ForceOpen(null, type, data: data?.Invoke());
        World.Current.Step(0);
    }
}
