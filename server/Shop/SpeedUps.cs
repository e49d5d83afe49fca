using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Shop;

static class SpeedUps
{
    static readonly Dictionary<string, TimeskipData> items = Tables.Rows<TimeskipData>("speedups_overall")
        .ToDictionary(row => row.item_id);

    /// <summary>Takes the price and tells how much sooner the end comes.</summary>
    /// <param name="suits">Whether an item works on this kind of wait.</param>
    public static TimeSpan Pay(SpeedUpRequest body, Player player, DateTime now, DateTime end,
        Func<TimeskipData, bool> suits)
        {
            if (body.useHard != true)
                return Shorter(TimeSpan.FromSeconds(Stacks(body).Sum(stack => Use(player, stack, suits))), end - now);
            player.Pay("hard_currency", Prices.Premium.Of([], Math.Max(Numbers.SecondsBetween(now, end), 0)));
            return end - now;
        }

    static TimeSpan Shorter(TimeSpan one, TimeSpan other) => one < other ? one : other;

    static IEnumerable<ItemStackResponse> Stacks(SpeedUpRequest body) =>
        [Refuse.IfNull(body.speedup, "speedup"), .. body.speedups ?? []];

    static long Use(Player player, ItemStackResponse stack, Func<TimeskipData, bool> suits)
    {
        Refuse.IfNoAmount(stack.amount);
        Refuse.If(!items.TryGetValue(stack.item_id, out var item) || !suits(item), "item");
        player.Pay(stack.item_id, stack.amount);
        return stack.amount * item.speedup_time ?? 0;
    }
}
