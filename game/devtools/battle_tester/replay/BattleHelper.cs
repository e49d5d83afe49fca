namespace Ostrevalde.Game.Devtools;

public static class BattleHelper
{
    /// <summary>Shares things out by weight. Whoever weighs anything gets the least,
    /// even if that makes more than there are.</summary>
    /// <returns>What each one gets, in the order of the weights.</returns>
    public static int[] RatioSplit(int minValue, int totalValue, params int[] weights)
    {
        var shares = new int[weights.Length];
        // Of equal weights the later one is served first.
        var heaviestFirst = weights.Index().Where(entry => entry.Item > 0)
            .OrderByDescending(entry => (entry.Item, entry.Index));
        int[] order = [.. heaviestFirst.Select(entry => entry.Index)];
        if (order.Length == 0) return shares;
        var balance = new float[weights.Length];
        foreach (var one in order)
        {
            shares[one] = minValue;
            balance[one] = -minValue;
        }
        while (shares.Sum() < totalValue)
        {
            var next = Array.FindIndex(order, one => balance[one] >= 1);
            if (next < 0) foreach (var one in order) balance[one] += (float)weights[one] / weights[order[0]];
            else
            {
                shares[order[next]]++;
                balance[order[next]]--;
            }
        }
        return shares;
    }
}
