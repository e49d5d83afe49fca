using static Ostrevalde.Rules.Wire.CampaignResponses;

namespace Ostrevalde.Server.Campaign;

/// <summary>How far a player has come in the campaign. What never happened is not noted.</summary>
sealed class Progress
{
    public StageStatus[] Stages = [];
    public ChapterStatus[] Chapters = [];

    /// <summary>The day for which entries are counted.</summary>
    public DateTime Today;

    public StageStatus Of(Stage stage) =>
        Array.Find(Stages, known => known.mode == Mode(stage.IsHard) && known.chapter == stage.Row.chapter
            && known.stage == stage.Row.stage)
        ?? new(Mode(stage.IsHard), stage.Row.chapter, stage.Row.stage);

    public ChapterStatus Of(ChapterRequest chapter) =>
        Array.Find(Chapters, known => known.mode == Mode(chapter.isHard) && known.chapter == chapter.chapter)
        ?? new(Mode(chapter.isHard), chapter.chapter);

    public bool IsOpen(Stage stage) => stage.Requirements.All(needed => Of(needed.Stage).stars >= needed.Stars);

    public int EntriesLeft(Stage stage) => Rules.Campaign.EntriesLeft(stage.Limit, Of(stage).entries);

    public int StarsIn(ChapterStatus chapter) =>
        Stages.Where(stage => stage.mode == chapter.mode && stage.chapter == chapter.chapter).Sum(stage => stage.stars);

    public void AdvanceTo(DateTime now)
    {
        if (Today == Resets.LastDaily(now)) return;
        Today = Resets.LastDaily(now);
        Stages = [.. Stages.Select(stage => stage with { entries = 0 })];
    }

    /// <param name="times">How often it was won.</param>
    public void Win(Stage stage, int stars, int times = 1)
    {
        var before = Of(stage);
        Stages = [.. Stages.Where(known => known != before),
            before with { stars = Math.Max(before.stars, stars), entries = before.entries + times }];
    }

    public ChapterStatus ClaimNext(ChapterStatus before)
    {
        var claimed = before with { milestones = before.milestones + 1 };
        Chapters = [.. Chapters.Where(known => known != before), claimed];
        return claimed;
    }

    static string Mode(bool isHard) => isHard ? "h" : "n";
}
