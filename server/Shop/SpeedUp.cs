using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

sealed record Stack(string item_id, long amount);

/// <summary>How a player shortens a wait: to its end with premium currency, or with speed-up items.</summary>
sealed record SpeedUp(bool useHard = false, Stack? speedup = null, Stack[]? speedups = null)
{
    static readonly Dictionary<string, TimeskipData> items = Tables.Rows<TimeskipData>("speedups_overall").ToDictionary(row => row.item_id);

    /// <summary>Takes the price and tells how much sooner the end comes.</summary>
    /// <param name="suits">Whether an item works on this kind of wait.</param>
    public TimeSpan Pay(Player player, DateTime now, DateTime end, Func<TimeskipData, bool> suits)
    {
        if (!useHard) return Shorter(TimeSpan.FromSeconds(Stacks().Sum(stack => Use(player, stack, suits))), end - now);
        player.Pay("hard_currency", Prices.Premium.Of([], Math.Max(Numbers.SecondsBetween(now, end), 0)));
        return end - now;
    }

    static TimeSpan Shorter(TimeSpan one, TimeSpan other) => one < other ? one : other;

    IEnumerable<Stack> Stacks() => [Refuse.IfNull(speedup, "speedup"), .. speedups ?? []];

    static long Use(Player player, Stack stack, Func<TimeskipData, bool> suits)
    {
        Refuse.IfNoAmount(stack.amount);
        Refuse.If(!items.TryGetValue(stack.item_id, out var item) || !suits(item), "item");
        player.Pay(stack.item_id, stack.amount);
        return stack.amount * item.speedup_time ?? 0;
    }
}
