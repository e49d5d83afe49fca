using Ostrevalde.Rules.Tables;
using static Ostrevalde.Game.Heroes.CampaignContent;

namespace Ostrevalde.Game.Heroes;

/// <summary>The campaign, in its normal and its hard mode.</summary>
public sealed class CampaignContentHandler : ContentPartHandler
{
    public const string NormalChapterPrizeTableName = "chapter_normal_prize",
        HardChapterPrizeTableName = "chapter_hard_prize",
        NormalStageTableName = "stage_normal", HardStageTableName = "stage_hard",
        NormalStagePrizeTableName = "stage_normal_prize", HardStagePrizeTableName = "stage_hard_prize",
        EnemyStageTableName = "stage_enemies";

    public readonly List<ChapterContent> chaptersNormal = [], chaptersHard = [];
    public readonly List<StageContent> stagesNormal = [], stagesHard = [];

    public override void PrepareContent()
    {
        chaptersNormal.Clear();
        chaptersHard.Clear();
        stagesNormal.Clear();
        stagesHard.Clear();
        _ = Load<ChapterPrizeData>(NormalChapterPrizeTableName, rows => chaptersNormal.AddRange(rows.Select(CreateChapter)))
            && Load<ChapterPrizeData>(HardChapterPrizeTableName, rows => chaptersHard.AddRange(rows.Select(CreateChapter)))
            && Load<StageData>(NormalStageTableName, rows => stagesNormal.AddRange(rows.Select(CreateStage)))
            && Load<StageData>(HardStageTableName, rows => stagesHard.AddRange(rows.Select(CreateStage)))
            && Load<StagePrizeData>(NormalStagePrizeTableName, rows => SetPrizes(stagesNormal, rows, repeatableSouls: false))
            && Load<StagePrizeData>(HardStagePrizeTableName, rows => SetPrizes(stagesHard, rows, repeatableSouls: true))
            && Load<StageEnemyData>(EnemyStageTableName, SetSprites);
    }

    static ChapterContent CreateChapter(ChapterPrizeData row) => new(row.chapter,
    [
        new(row.milestone1_stars, row.milestone1_item_id, row.milestone1_prize_amount),
        new(row.milestone2_stars, row.milestone2_item_id, row.milestone2_prize_amount),
        new(row.milestone3_stars, row.milestone3_item_id, row.milestone3_prize_amount),
    ]);

    static StageContent CreateStage(StageData row)
    {
        (string[] Ids, int[] Levels)[] waves = [(row.wave1_id, row.wave1_level), (row.wave2_id, row.wave2_level),
            (row.wave3_id, row.wave3_level)];
        return new()
        {
            chapter = row.chapter,
            stage = row.stage,
            cost = row.stamina_cost,
            enemies = [.. waves.Where(wave => wave.Ids.Length == wave.Levels.Length)
                .SelectMany(wave => wave.Ids.Zip(wave.Levels))
                .GroupBy(enemy => enemy.First, enemy => enemy.Second).Select(CreateEnemy)],
        };
    }

    static StageEnemy CreateEnemy(IGrouping<string, int> levels) =>
        new() { enemyId = levels.Key, count = levels.Count(), minLevel = levels.Min(), maxLevel = levels.Max() };

    static void SetPrizes(List<StageContent> stages, StagePrizeData[] rows, bool repeatableSouls)
    {
        foreach (var row in rows)
            if (stages.Find(stage => stage.chapter == row.chapter && stage.stage == row.stage) is { } stage)
            {
                stage.gold = row.gold;
                stage.exp = row.exp_player;
                stage.items = row.prize_id;
                stage.heroSoul = row.hero_unlocked ? row.hero_souls_id : null;
                stage.heroRepeatable = repeatableSouls;
            }
    }

    void SetSprites(StageEnemyData[] rows)
    {
        var sprites = rows.DistinctBy(row => row.id).ToDictionary(row => row.id, row => row.sprite_id);
        foreach (var enemy in stagesNormal.Concat(stagesHard).SelectMany(stage => stage.enemies))
            enemy.spriteId = sprites.GetValueOrDefault(enemy.enemyId);
    }
}
