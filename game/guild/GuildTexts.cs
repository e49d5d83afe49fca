namespace Ostrevalde.Game.Guild;

/// <summary>What the guild says of gifts, help and its door.</summary>
public static class GuildTexts
{
    /// <summary>What a stranger can do about a guild.</summary>
    public static string GetJoinText(GuildInfo guild) => guild switch
    {
        _ when guild.memberCount >= guild.maxMembers => "button_full",
        _ when GuildManager.Instance.HasPrivateApplication(guild.id) => "button_cancel_application",
        { recruitmentStyle: GuildRecruitmentStyle.Closed } => "button_apply",
        _ => "button_join",
    };

    extension(LocalizationHandler)
    {
        public static string GetRarityId(GuildGiftRarity rarity) =>
            rarity is >= GuildGiftRarity.Common and <= GuildGiftRarity.Legendary
                ? "text_grade_" + rarity.ToString().ToLowerInvariant() : "";

        public static void SetHelpDescription(LocalizedLabel label, GuildHelpRequest.HelpType helpType, string targetId,
            int level)
        {
            var target = helpType == GuildHelpRequest.HelpType.Construction
                ? LocalizationHandler.GetBuildingNameString(targetId)
                : LocalizationHandler.GetResearchNameString(targetId);
            label.Refresh("text_help_" + helpType, target, $"{level}");
        }
    }
}
