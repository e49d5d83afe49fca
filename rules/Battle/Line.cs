namespace Ostrevalde.Rules.Battle;

/// <summary>All units of one kind on a side, whoever owns them.</summary>
sealed class Line(string unit, string type, long start, UnitFigures figures)
{
    double damage;
    long counted;

    public string Unit => unit;
    public string Type => type;
    public UnitFigures Figures => figures;
    public long Start { get; } = start;
    public long Count { get; private set; } = start;

    // Owners whose research differs stand side by side: the line fights with their average.
    public static Line Of(IGrouping<string, Regiment> units)
    {
        var count = units.Sum(part => (long)part.Count);
        float Average(Func<UnitFigures, float> figure) =>
            (float)(units.Sum(part => (double)part.Count * figure(part.Figures)) / count);
        var attack = Average(one => one.Attack);
        var defense = Average(one => one.Defense);
        var health = Average(one => one.Health);
        return new(units.Key, units.First().Type, count,
            new(attack, defense, health, Average(one => one.Might), Average(one => one.Capacity)));
    }

    /// <summary>How well it strikes another kind; 0 when it doesn't at all.</summary>
    public double Advantage(Line enemy) => (type, enemy.Type) switch
    {
        ("Infantry", "Cavalry") or ("Cavalry", "Ranged") or ("Ranged", "Infantry") => 1.5,
        var (trap, prey) when trap.StartsWith("Anti ") => trap == "Anti " + prey ? 1.5 : 0,
        _ => 1,
    };

    public void Take(double blow) => damage += blow;

    /// <summary>Wounds add up over the rounds, and each full measure of health costs one unit.</summary>
    public long Fall()
    {
        var before = Count;
        Count = Start - (long)Math.Min(damage / figures.Health, Start);
        return before - Count;
    }

    /// <summary>Owners share the losses by their numbers. They ask one after the other.</summary>
    public int LossesOfNext(int units)
    {
        var before = LossesOfFirst(counted);
        counted += units;
        return (int)(LossesOfFirst(counted) - before);
    }

    long LossesOfFirst(long units) => (long)((Int128)(Start - Count) * units / Start);
}

/// <summary>So many of a line strike another one.</summary>
readonly record struct Strike(Line From, Line At, double Units, double Damage);
