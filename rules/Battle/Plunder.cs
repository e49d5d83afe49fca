using static Ostrevalde.Rules.Wire.BattleReport;

namespace Ostrevalde.Rules.Battle;

public static class Plunder
{
    /// <summary>At most half of each good, and no more than the army can carry: then each in proportion.</summary>
    /// <param name="unguarded">What lies above the vault.</param>
    public static ResourceChange[]? Take(IReadOnlyDictionary<string, long> unguarded, double capacity)
    {
        double sum = unguarded.Values.Sum(amount => Math.Max(amount, 0));
        int Share(long amount) => Numbers.Truncate(Math.Min(amount / 2.0, capacity * amount / sum));
        var shares = unguarded.Where(good => good.Value > 0).Select(good => new ResourceChange(good.Key, Share(good.Value)));
        return shares.Where(share => share.amount > 0).ToArray() is { Length: > 0 } loot ? loot : null;
    }
}
