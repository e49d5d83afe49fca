namespace Ostrevalde.Game.Economy;

/// <summary>What kinds of items are called.</summary>
public static class ItemTexts
{
    extension(LocalizationHandler)
    {
        public static string GetItemCategoryId(ItemCategory itemCategory) =>
            itemCategory <= ItemCategory.Chest ? "text_" + itemCategory.ToString().ToLowerInvariant() : "text_none";

        public static void SetTimeSkipTarget(LocalizedLabel label, TimeSkipTarget type) =>
            label.Refresh("text_timeskip_" + type);
    }
}
