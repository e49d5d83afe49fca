namespace Ostrevalde.Rules.Wire;

public static class InboxRules
{
    public const int LongestTitle = 60, LongestBody = 2000;
}

/// <summary>The kinds of messages in an inbox. The first word of each is its category.</summary>
public static class InboxMessageTypes
{
    public const string SystemEvent = "system_event", SystemGeneral = "system_general",
        MailGuild = "mail_guild", MailGuildInvite = "mail_guild_invite", MailPrivate = "mail_private",
        ReportScoutOffensive = "report_scout_attacker", ReportScoutDefensive = "report_info_scout_defender",
        ReportBattleOffensive = "report_battle_attacker", ReportBattleDefensive = "report_battle_defender",
        ReportBattleOffensiveGrsn = "report_battle_garrison_attacker",
        ReportBattleDefensiveGrsn = "report_battle_garrison_defender",
        ReportGather = "report_info_gather", ReportHunt = "report_monster", ReportSupply = "report_info_supply";

    /// <summary>A player has one message of these, and each new report joins the earlier ones in it.</summary>
    public static bool IsStacked(string type) => type is ReportScoutDefensive or ReportGather or ReportSupply;

    /// <summary>What the inbox's figures call a stacked report.</summary>
    public static string StackOf(string type) => type["report_".Length..];

    public static string CategoryOf(string type) => type[..type.IndexOf('_')];
}
