using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Research;

static class ResearchEvents
{
    const string StudyEnds = "research ends";

    public static void Map(Timeline timeline) => timeline.On(StudyEnds, FinishStudy);

    public static void SetFinish(Step step, Player player, DateTime finish)
    {
        player.Research.Study!.Finish = finish;
        step.Schedule(finish, StudyEnds, player.Id);
        Help.Follow(step, player, player.Research.Study.Id, finish);
    }

    public static void Learn(Player player, string technology, int level) =>
        Learn(player, new(player.Research.Unlocked) { [technology] = level });

    /// <summary>A stronger wall gains its hit points at once.</summary>
    public static void Learn(Player player, Dictionary<string, int> technologies) =>
        player.Town.Change(player.Bonuses, () => player.Research.Unlocked = technologies);

    static void FinishStudy(Step step, string id)
    {
        var player = step.FindPlayer(id);
        if (player?.Research.Study is not { } study || study.Finish > step.Now) return;
        Learn(player, study.Technology, study.Level);
        player.Count(step, Statistics.Research);
        player.Research.Study = null;
    }
}
