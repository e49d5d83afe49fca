namespace Ostrevalde.Game.Social;

/// <summary>A line of a chat. What somebody wrote is text and nothing else; only
/// the words of a player's filter are missing.</summary>
public sealed record ChatMessage(string msgId, ChatMessage.SenderType senderType, Sender sender, string body, DateTime date)
{
    /// <summary>Nobody may be called so; the game's own news are.</summary>
    public const string SystemName = "System";

    public enum SenderType { System, Kingdom, Guild, Other }

    static readonly Sender nobody = new("");

    public static ChatMessage From(ChatMessageResponse line, SenderType type) =>
        new(line._id, TypeOf(line.sender, type), line.sender ?? nobody, Clean(line.payload), line.ts);

    /// <summary>A page of a chat's history, the oldest line first. The server begins with the newest.</summary>
    public static IEnumerable<ChatMessage> From(ChatMessageResponse[] page, SenderType type) =>
        page.Reverse<ChatMessageResponse>().Select(line => From(line, type)).OrderBy(line => line.date);

    public static ChatMessage From(Push<string> line, SenderType type) =>
        new(line.Id ?? "", TypeOf(line.Sender, type), line.Sender ?? nobody, Clean(line.Data), line.Time);

    static SenderType TypeOf(Sender? sender, SenderType type) => sender?.name == SystemName ? SenderType.System : type;

    static string Clean(string text) => ProfanityFilter.Clean(text) ?? "";
}
