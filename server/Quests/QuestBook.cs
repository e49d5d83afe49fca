using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Quests;

/// <summary>How far a player has come with his quests.</summary>
sealed class QuestBook
{
    /// <summary>How many tiers of each main quest he has claimed.</summary>
    public Dictionary<string, int> Claimed = [];

    public Round Daily = new(), Weekly = new();

    public long Might => Claimed.Sum(quest => QuestTables.Find(quest.Key)?.MightOf(quest.Value) ?? 0);

    /// <summary>A new day, or a new week, begins with nothing done.</summary>
    public void AdvanceTo(DateTime now)
    {
        if (Daily.Began != Resets.LastDaily(now)) Daily = new() { Began = Resets.LastDaily(now) };
        if (Weekly.Began != Resets.LastWeekly(now)) Weekly = new() { Began = Resets.LastWeekly(now) };
    }
}

/// <summary>One day or one week of quests.</summary>
sealed class Round
{
    public DateTime Began;

    /// <summary>By quest: what was counted, and how many tiers are complete.</summary>
    public Dictionary<string, int> Counts = [], Completed = [];

    /// <summary>Those that were claimed.</summary>
    public HashSet<string> Prizes = [];

    public int Points => Completed.Sum(quest => QuestTables.Find(quest.Key)?.PointsOf(quest.Value) ?? 0);

    public void Forget(string id)
    {
        Counts.Remove(id);
        Completed.Remove(id);
        Prizes.Remove(id);
    }
}
