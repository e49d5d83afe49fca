namespace Ostrevalde.Game.Social;

public enum InboxMessageType
{
    Invalid, SystemEvent, SystemGeneral, MailGuild, MailGuildInvite, MailPrivate, ReportScoutOffensive, ReportScoutDefensive,
    ReportBattleOffensive, ReportBattleDefensive, ReportBattleOffensiveGrsn, ReportBattleDefensiveGrsn, ReportGather,
    ReportHunt, ReportSupply,
}

/// <summary>The inbox's categories and types, and what they are called on the wire.</summary>
public static class InboxHelper
{
    const string Invalid = "invalid";

    static readonly (InboxMessageCategory Category, string Name)[] categories =
        [(InboxMessageCategory.System, "system"), (InboxMessageCategory.Mail, "mail"),
            (InboxMessageCategory.Report, "report")];

    static readonly Dictionary<InboxMessageType, string> types = new()
    {
        [InboxMessageType.SystemEvent] = InboxMessageTypes.SystemEvent,
        [InboxMessageType.SystemGeneral] = InboxMessageTypes.SystemGeneral,
        [InboxMessageType.MailGuild] = InboxMessageTypes.MailGuild,
        [InboxMessageType.MailGuildInvite] = InboxMessageTypes.MailGuildInvite,
        [InboxMessageType.MailPrivate] = InboxMessageTypes.MailPrivate,
        [InboxMessageType.ReportScoutOffensive] = InboxMessageTypes.ReportScoutOffensive,
        [InboxMessageType.ReportScoutDefensive] = InboxMessageTypes.ReportScoutDefensive,
        [InboxMessageType.ReportBattleOffensive] = InboxMessageTypes.ReportBattleOffensive,
        [InboxMessageType.ReportBattleDefensive] = InboxMessageTypes.ReportBattleDefensive,
        [InboxMessageType.ReportBattleOffensiveGrsn] = InboxMessageTypes.ReportBattleOffensiveGrsn,
        [InboxMessageType.ReportBattleDefensiveGrsn] = InboxMessageTypes.ReportBattleDefensiveGrsn,
        [InboxMessageType.ReportGather] = InboxMessageTypes.ReportGather,
        [InboxMessageType.ReportHunt] = InboxMessageTypes.ReportHunt,
        [InboxMessageType.ReportSupply] = InboxMessageTypes.ReportSupply,
    };

    static readonly Dictionary<string, InboxMessageType> byName = types.ToDictionary(type => type.Value, type => type.Key);

    public static InboxMessageCategory ExtractMessageCategory(string? type) =>
        Find(name => type?.StartsWith(name, StringComparison.Ordinal) == true);
    public static InboxMessageCategory ConvertMessageCategory(string? category) => Find(name => name == category);
    public static string ConvertMessageCategory(InboxMessageCategory category) =>
        Array.Find(categories, entry => entry.Category == category).Name ?? Invalid;

    public static InboxMessageType ConvertMessageType(string? type) => byName.GetValueOrDefault(type ?? "");
    public static string ConvertMessageType(InboxMessageType type) => types.GetValueOrDefault(type, Invalid);

    /// <summary>None for a type whose reports each have a message of their own.</summary>
    public static string? GetStackableKey(InboxMessageType type) =>
        types.TryGetValue(type, out var name) && InboxMessageTypes.IsStacked(name) ? InboxMessageTypes.StackOf(name) : null;

    static InboxMessageCategory Find(Predicate<string> fits)
    {
        var index = Array.FindIndex(categories, entry => fits(entry.Name));
        return index < 0 ? InboxMessageCategory.Report : categories[index].Category;
    }
}
