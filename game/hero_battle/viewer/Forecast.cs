namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>What will happen in a battle, known because it always happens so.</summary>
sealed record Forecast(int EndTick, Forecast.Deed[] Deeds)
{
    /// <summary>Something to remember: a skill and what it did, or a death.</summary>
    /// <param name="ByFirstSide">Of the actor who was added first.</param>
    public sealed record Deed(int Tick, bool ByFirstSide, string Sign);

    // Two healers could go on for ever.
    const int LongestBattle = 10 * 60 * Time.TicksPerSecond;

    public static Forecast Of(Battlefield battlefield)
    {
        var first = battlefield.actors[0].side;
        var records = battlefield.InitiateBattle();
        records.AddRange(battlefield.PerformTicks(LongestBattle));
        return new(battlefield.time.current, [.. records.SelectMany(record => DeedsIn(record, first))]);
    }

    static IEnumerable<Deed> DeedsIn(ActionRecord record, string first)
    {
        if (record.entries.FirstOrDefault() is Record.SkillUse { skill: not Attack } use)
            yield return new(record.tick, use.actor.side == first, SignOf(record));
        foreach (var death in record.entries.OfType<Record.ActorDeath>())
            yield return new(record.tick, death.actor.side != first, "death");
    }

    static string SignOf(ActionRecord record)
    {
        foreach (var entry in record.entries)
        {
            if (entry is Record.StatusStart start && StatusLook.All.TryGetValue(start.status.Name, out var look))
                return look.Sign;
            if (entry is Record.Heal) return "add";
        }
        return record.entries.Exists(entry => entry is Record.Damage) ? "attack" : "might";
    }
}
