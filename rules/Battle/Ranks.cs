using Ostrevalde.Rules.Wire;
using static Ostrevalde.Rules.Wire.BattleReport.BattleRound;

namespace Ostrevalde.Rules.Battle;

/// <summary>A side while it fights.</summary>
sealed class Ranks(BattleSide side)
{
    readonly Line[] lines =
        [.. side.Armies.SelectMany(army => army.Regiments).Where(units => units.Count > 0).GroupBy(units => units.Unit)
            .Select(Line.Of)];

    public double Capacity => lines.Sum(line => line.Count * (double)line.Figures.Capacity);
    public double LostMight => lines.Sum(line => (line.Start - line.Count) * (double)line.Figures.Might);

    /// <summary>What is left of the side's might, in percent.</summary>
    public double Morale => Might + LostMight > 0 ? 100 * Might / (Might + LostMight) : 0;
    public bool IsBroken => Morale < 25;

    double Cover => side.Cover;
    double Might => lines.Sum(line => line.Count * (double)line.Figures.Might);

    /// <param name="zeal">The share of its strength that a kind of unit can use in this phase.</param>
    public Strike[] Strike(Ranks enemy, Func<string, double> zeal)
    {
        var striking = lines.Where(line => line.Count > 0 && zeal(line.Type) > 0);
        return [.. striking.SelectMany(line => Strike(line, enemy.lines, side.Force * zeal(line.Type) / enemy.Cover))];
    }

    /// <summary>Engines break walls; all others do a fiftieth of that.</summary>
    public double StrikeAtWall() =>
        side.Force * lines.Sum(line => line.Count * (double)line.Figures.Attack * (line.Type == "Siege" ? 50 : 1)) / 50;

    /// <summary>The round is over for this side: who can't stand any more falls.</summary>
    public RoundDetails Close(Strike[] own) => new()
    {
        defeated = [.. lines.Select(ToFallen).Where(unit => unit.amount < 0)],
        usedAttackForce = [.. own.GroupBy(strike => (strike.From.Type, At: strike.At.Type)).Select(ToForce)],
        morale = Numbers.HalfUp(Morale),
        totalMight = Numbers.TruncateLong(Might),
    };

    /// <summary>Who of this army is unharmed, who can be healed, and who is lost.</summary>
    public BattleReport.Army Muster(OwnedArmy army)
    {
        var beds = army.Beds;
        var benches = army.Benches;
        var units = new BattleReport.UnitStatus[army.Regiments.Count];
        foreach (var (place, regiment) in army.Regiments.Index().OrderByDescending(entry => entry.Item.Tier))
        {
            var fallen = regiment.Count > 0 ? lines.First(line => line.Unit == regiment.Unit)
                .LossesOfNext(regiment.Count) : 0;
            ref var room = ref regiment.IsTrap ? ref benches : ref beds;
            var saved = (int)Math.Min(fallen * (army.AtHome ? 80L : 60L) / 100, room);
            room -= saved;
            units[place] = new(regiment.Unit, regiment.IsTrap ? "trap" : "troop", regiment.Count - fallen, saved,
                fallen - saved);
        }
        return new() { owner = army.Owner, units = units };
    }

    // A line spreads over its enemies by their numbers, and more of it goes where it strikes well.
    static IEnumerable<Strike> Strike(Line from, Line[] enemies, double force)
    {
        double attack = from.Figures.Attack, reach = enemies.Sum(enemy => enemy.Count * from.Advantage(enemy));
        foreach (var at in enemies.Where(enemy => enemy.Count * from.Advantage(enemy) > 0))
        {
            var units = from.Count * at.Count * from.Advantage(at) / reach;
            yield return new(from, at, units,
                units * attack * force * from.Advantage(at) * attack / (attack + at.Figures.Defense));
        }
    }

    static RoundDetails.Unit ToFallen(Line line) => new(line.Unit, -Numbers.Truncate(line.Fall()));

    static RoundDetails.UsedAttackForce ToForce(IGrouping<(string Type, string At), Strike> strikes) =>
        new(strikes.Key.Type, strikes.Key.At, Numbers.HalfUp(strikes.Sum(strike => strike.Units)));
}
