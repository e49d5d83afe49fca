namespace Ostrevalde.Game.Heroes;

/// <summary>Chapters and stages of the campaign.</summary>
public static class CampaignContent
{
    public sealed record ChapterContent(int chapter, List<MilestoneContent> milestones);

    public sealed record MilestoneContent(int stars, string itemId, int amount);

    public sealed class StageContent
    {
        public int chapter, stage;

        /// <summary>Stamina for an attempt.</summary>
        public int cost;
        public int gold, exp;
        public string[] items = [];
        public StageEnemy[] enemies = [];
        public string? heroSoul;
        public bool heroRepeatable;
    }

    /// <summary>An enemy with all its appearances in the waves of a stage.</summary>
    public sealed class StageEnemy
    {
        public string enemyId = "";
        public string? spriteId;
        public int count, minLevel, maxLevel;
    }
}
