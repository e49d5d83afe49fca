namespace Ostrevalde.Server.Units;

/// <summary>Units that are trained or healed, built or repaired. When it ends they can fight.</summary>
sealed class UnitOrder
{
    public required string Id;
    public required bool Heals;
    public required Dictionary<string, int> Units;
    public DateTime Finish;

    /// <summary>How long it takes without speed-ups. Older worlds don't know.</summary>
    public int? Seconds;

    /// <summary>What it has cost. Older worlds don't know that either.</summary>
    public Dictionary<string, long>? Paid;
}

/// <summary>All troops of a player, or all his traps, counted by kind.</summary>
sealed class Force
{
    /// <summary>Those who can fight, in the castle and on marches.</summary>
    public Dictionary<string, int> Home = [], Away = [];

    /// <summary>Those whom nobody cares for yet.</summary>
    public Dictionary<string, int> Wounded = [];

    /// <summary>At most one to train and one to heal.</summary>
    public List<UnitOrder> Orders = [];

    public IEnumerable<KeyValuePair<string, int>> Able => Home.Concat(Away);

    public int Busy => Orders.Sum(order => order.Units.Total);

    /// <summary>A march sets out. Only those at home can go.</summary>
    public void SetOut(IReadOnlyDictionary<string, int> units)
    {
        Home.Take(units);
        Away.Add(units);
    }

    /// <summary>Some on a march can't fight any more, wounded or dead.</summary>
    public void FallAway(IReadOnlyDictionary<string, int> units) => Away.Take(units);

    /// <summary>A march comes home and brings its wounded.</summary>
    public void ComeHome(IReadOnlyDictionary<string, int> units, IReadOnlyDictionary<string, int> wounded)
    {
        Away.Take(units);
        Home.Add(units);
        Wounded.Add(wounded);
    }

    /// <summary>The castle was attacked.</summary>
    public void FallAtHome(IReadOnlyDictionary<string, int> wounded, IReadOnlyDictionary<string, int> dead)
    {
        Home.Take(wounded);
        Home.Take(dead);
        Wounded.Add(wounded);
    }

    /// <summary>Those whose time has come. They are orders no more.</summary>
    public UnitOrder[] TakeFinished(DateTime now)
    {
        UnitOrder[] finished = [.. Orders.Where(order => order.Finish <= now)];
        Orders.RemoveAll(finished.Contains);
        return finished;
    }
}
