using Ostrevalde.Game.Content;
using static Ostrevalde.Rules.Wire.CampaignResponses;
using CampaignRules = Ostrevalde.Rules.Campaign;

namespace Ostrevalde.Game.Heroes;

/// <summary>The campaign as the player has it: chapters, their stages and what he has won.</summary>
public sealed class CampaignData
{
    public const string NormalId = "n", HardId = "h";

    public readonly CampaignMode Normal = new(NormalId), Hard = new(HardId);

    public sealed record CampaignMode(string Difficulty)
    {
        public List<Chapter> Chapters { get; } = [];
        public bool IsHard => Difficulty == HardId;
        public string NameId => IsHard ? "text_hard" : "text_normal";
    }

    public sealed class Chapter(CampaignMode mode, int index)
    {
        public CampaignMode Mode => mode;
        public int Index => index;
        public List<Stage> Stages { get; } = [];
        public List<Milestone> Milestones { get; set; } = [];

        /// <summary>How many milestones are claimed; the next one stands at this place.</summary>
        public int CurrentMilestone { get; set; }
        public int TotalStars => Stages.Sum(stage => stage.Stars);
        public int MostStars => Stages.Count * CampaignRules.MostStars;
    }

    public sealed class Stage(Chapter chapter, int index)
    {
        public Chapter Chapter => chapter;
        public int Index => index;
        public CampaignContent.StageContent Content { get; set; } = new();

        /// <summary>The best result so far; 0 before the first win.</summary>
        public int Stars { get; set; }

        /// <summary>Wins since the last daily reset.</summary>
        public int Entries { get; set; }

        /// <summary>Neighbours in the one way that leads through all chapters of a mode.</summary>
        public Stage? Next { get; set; }
        public Stage? Prev { get; set; }
        public List<StageRequirement> Requirements { get; } = [];

        public int Cost => Content.cost;
        public string[] Rewards => Content.items;
        public CampaignContent.StageEnemy[] Enemies => Content.enemies;

        /// <summary>Entries a day; 0 without a limit.</summary>
        public int Limit => chapter.Mode.IsHard ? ContentHandler.Instance.otherContent.campaignHardEntries : 0;

        public override string ToString() => $"{chapter.Index} - {index}";
    }

    public sealed record StageRequirement(Stage stage, int requiredStars);

    public sealed class Milestone(Chapter chapter, Milestone? prev, int stars, ItemStack reward)
    {
        public Chapter Chapter => chapter;
        public Milestone? Prev => prev;
        public int Stars => stars;
        public ItemStack Reward => reward;
        public bool IsClaimed => chapter.Milestones.IndexOf(this) < chapter.CurrentMilestone;
    }

    /// <summary>What an attempt or a sweep has brought.</summary>
    /// <param name="result">The stars of an attempt, or how often a stage was swept.</param>
    public sealed record StageResult(Stage stage, int result, int playerExp, ItemStack[] items)
    {
        public HeroExpInfo[] heroExp { get; init; } = [];
        public SummaryHeroInfo[] summary { get; init; } = [];
        public WaveInfo[] waves { get; init; } = [];
    }
}
