namespace Ostrevalde.Server.Content;

/// <summary>What the tables say that something costs, as it is paid and given back.</summary>
static class Costs
{
    /// <param name="amounts">Food, wood, stone, ore and gold.</param>
    /// <returns>By id, without those that are 0.</returns>
    public static Dictionary<string, int> Of(IEnumerable<double> amounts) =>
        GameConstants.ResourceIds.Zip(amounts, (id, amount) => (id, amount: Curves.Whole(amount)))
            .Where(part => part.amount > 0).ToDictionary(part => part.id, part => part.amount);

    extension(IReadOnlyDictionary<string, int> cost)
    {
        public KeyValuePair<string, long>[] ToPay() =>
            [.. cost.Select(part => KeyValuePair.Create(part.Key, (long)part.Value))];

        /// <summary>So many percent of the resources, and of the other items.</summary>
        public IEnumerable<KeyValuePair<string, long>> ToRefund(int resources, int items) =>
            cost.Select(part => KeyValuePair.Create(part.Key, Refunds.OfBuildingOrResearch(part.Value,
                (GameConstants.ResourceIds.Contains(part.Key) ? resources : items) / 100f)));
    }
}
