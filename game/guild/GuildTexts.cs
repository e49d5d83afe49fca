namespace Ostrevalde.Game.Guild;

/// <summary>What the guild says of gifts and help.</summary>
public static class GuildTexts
{
    extension(LocalizationHandler)
    {
        public static string GetRarityId(GuildGiftRarity rarity) =>
            rarity is >= GuildGiftRarity.Common and <= GuildGiftRarity.Legendary ? "text_grade_" + rarity.ToString().ToLowerInvariant() : "";

        public static void SetHelpDescription(LocalizedLabel label, GuildHelpRequest.HelpType helpType, string targetId, int level) =>
            label.Refresh("text_help_" + helpType, helpType == GuildHelpRequest.HelpType.Construction ? LocalizationHandler.GetBuildingNameString(targetId) : LocalizationHandler.GetResearchNameString(targetId), $"{level}");
    }
}
