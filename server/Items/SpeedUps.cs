using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Shop;

namespace Ostrevalde.Server.Items;

static class SpeedUps
{
    static readonly Dictionary<string, TimeskipData> items = Tables.Rows<TimeskipData>("speedups_overall")
        .ToDictionary(row => row.item_id);

    /// <summary>Takes the price and tells how much sooner the end comes.</summary>
    /// <param name="suits">Whether an item works on this kind of wait.</param>
    public static TimeSpan Pay(Call call, SpeedUpRequest body, DateTime end, Func<TimeskipData, bool> suits)
    {
        var left = end - call.Now;
        if (body.useHard != true)
            return Shorter(TimeSpan.FromSeconds(Stacks(body).Sum(stack => Use(call, stack, suits))), left);
        var seconds = Math.Max(Numbers.SecondsBetween(call.Now, end), 0);
        call.Player.Pay(GameConstants.HardCurrencyId, Prices.Premium.Of([], seconds));
        return left;
    }

    static TimeSpan Shorter(TimeSpan one, TimeSpan other) => one < other ? one : other;

    static IEnumerable<ItemStackResponse> Stacks(SpeedUpRequest body) =>
        [Refuse.IfNull(body.speedup, "speedup"), .. body.speedups ?? []];

    static long Use(Call call, ItemStackResponse stack, Func<TimeskipData, bool> suits)
    {
        Refuse.IfNoAmount(stack.amount);
        Refuse.If(!items.TryGetValue(stack.item_id, out var item) || !suits(item), "item");
        call.Player.Pay(stack.item_id, stack.amount);
        call.Player.Count(call, Statistics.SpeedUps, stack.amount);
        return stack.amount * item.speedup_time ?? 0;
    }
}
