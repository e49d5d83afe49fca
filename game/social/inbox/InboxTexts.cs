namespace Ostrevalde.Game.Social;

/// <summary>What the inbox calls its parts.</summary>
public static class InboxTexts
{
    extension(LocalizationHandler)
    {
        public static string GetInboxCategory(InboxMessageCategory category) =>
            "text_inbox_category_" + category.ToString().ToLowerInvariant();
    }
}
