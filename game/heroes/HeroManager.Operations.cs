using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Town;
using HeroRules = Ostrevalde.Rules.Heroes;

namespace Ostrevalde.Game.Heroes;

/// <summary>Steps to the next grade or rank, which take their time.</summary>
partial class HeroManager
{
    const float LongestWait = 1;

    readonly List<Operation> operations = [];

    public sealed class Operation(string targetId, TimeSkipTarget opType, int duration, DateTime finishTime)
        : TimedOperation(duration, finishTime), IShortenable
    {
        public string TargetId => targetId;
        public TimeSkipTarget OpType => opType;
        public override TimeSkipTarget GetTimeSkipTarget() => opType;

        public void Shorten(ItemStack[] items)
        {
            if (opType == TimeSkipTarget.HeroRank) Instance.ShortenHeroUprank(targetId, items);
            else Instance.ShortenHeroUpgrade(targetId, items);
        }
    }

    public Operation? GetHeroUpgradeOperation(string id) => GetOperation(id, TimeSkipTarget.HeroGrade);
    public Operation? GetHeroUprankOperation(string id) => GetOperation(id, TimeSkipTarget.HeroRank);
    public bool IsHeroUpgrading(string id) => GetHeroUpgradeOperation(id) is not null;
    public bool IsHeroUpranking(string id) => GetHeroUprankOperation(id) is not null;

    /// <summary>What the next grade costs. The first step of a kind that the
    /// player doesn't have yet calls the hero.</summary>
    public HeroContent.GradeCost? GetNextUpgradeInfo(string id) =>
        HeroRules.NextGrade(GetHeroContent(id)?.gradeCosts ?? [], step => step.grade,
            GetHero(id) is { owned: true } hero ? hero.grade : null);

    public HeroContent.Rank? GetNextRankInfo(string id) =>
        GetHero(id) is { owned: true } hero && GetHeroContent(id) is { } content ? GetRank(content, hero.rank + 1) : null;

    static HeroContent.Rank? GetRank(HeroContent content, int rank) => content.ranks.Find(row => row.hero_rank == rank);

    Operation? GetOperation(string id, TimeSkipTarget type) =>
        operations.Find(running => running.TargetId == id && running.OpType == type);

    void SyncOperation(string heroId, TimeSkipTarget type, DateTime? finishTime)
    {
        var running = GetOperation(heroId, type);
        if (finishTime is not { } finish) EndOperation(running);
        else if (running is not null) running.FinishTime = finish;
        else operations.Add(
            new(heroId, type,
                GetDuration(heroId, type) ?? DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, finish), finish));
    }

    int? GetDuration(string heroId, TimeSkipTarget type) =>
        type == TimeSkipTarget.HeroRank ? GetNextRankInfo(heroId)?.rank_time : GetNextUpgradeInfo(heroId)?.timeNeeded;

    // The server's record holds the result already. A window that still shows the work sees that it is done.
    void EndOperation(Operation? running)
    {
        if (running is null) return;
        running.FinishTime = GameTime.UtcNow.AddSeconds(-1);
        operations.Remove(running);
    }

    void RefreshOperations()
    {
        HandleFinishedOperations();
        ScheduleOperationRefresh();
    }

    void ScheduleOperationRefresh()
    {
        CancelInvoke(RefreshOperations);
        if (operations.Count > 0)
            Invoke(RefreshOperations,
                Math.Min(operations.Min(running => running.GetRemainingSeconds()) + 1, LongestWait));
    }

    void HandleFinishedOperations()
    {
        var finished = operations.FindAll(running => running.IsFinished);
        if (finished.Count == 0) return;
        foreach (var operation in finished)
            if (GetHero(operation.TargetId) is { } hero) Finish(hero, operation.OpType);
        operations.RemoveAll(finished.Contains);
        TellAll();
    }

    void Finish(Hero hero, TimeSkipTarget type)
    {
        if (type == TimeSkipTarget.HeroRank)
        {
            hero.rankOperationFinishTime = null;
            hero.rank++;
            hero.equippedGear = new bool[HeroRules.GearSlots];
        }
        else
        {
            hero.gradeOperationFinishTime = null;
            hero.grade = GetNextUpgradeInfo(hero.id)?.grade ?? hero.grade;
            // Whoever was called has arrived.
            hero.owned = true;
        }
        if (hero.leader) RefreshLeaderEffects();
    }
}
