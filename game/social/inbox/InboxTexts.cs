using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrevalde.Game.Social;

/// <summary>What the inbox calls its parts, and how messages read in the player's language.</summary>
public static partial class InboxTexts
{
    extension(LocalizationHandler)
    {
        public static string GetInboxCategory(InboxMessageCategory category) =>
            "text_inbox_category_" + category.ToString().ToLowerInvariant();
    }

    /// <summary>Reports come without a title: their kind is what they are about.</summary>
    public static string TitleOf(InboxMessage message) => message.title != ""
        ? Translate(message.title)
        : LocalizationManager.GetText("text_inbox_type_" + InboxHelper.ConvertMessageType(message.type));

    public static string DateOf(InboxMessage message) => Format(message.createDate);
    public static string Format(DateTime date) => date.ToLocalTime().ToString("g", CultureInfo.CurrentCulture);

    /// <summary>Text ids in angle brackets become their texts; all else stays as it was written.</summary>
    public static string Translate(string written) => string.Concat(Brackets().Split(written).Select(piece =>
        piece.StartsWith('<') && LocalizationManager.Has(piece.Trim('<', '>'))
            ? LocalizationManager.GetText(piece.Trim('<', '>'))
            : Markup.Literal(piece)));

    [GeneratedRegex("(<[^<>]*>)")]
    private static partial Regex Brackets();
}
