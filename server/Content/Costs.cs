namespace Ostrevalde.Server.Content;

/// <summary>What the tables say that something costs, as it is paid and given back.</summary>
static class Costs
{
    extension(IReadOnlyDictionary<string, int> cost)
    {
        public KeyValuePair<string, long>[] ToPay() =>
            [.. cost.Select(part => KeyValuePair.Create(part.Key, (long)part.Value))];

        /// <summary>So many percent of the resources, and of the other items.</summary>
        public IEnumerable<KeyValuePair<string, long>> ToRefund(int resources, int items) =>
            cost.Select(part => KeyValuePair.Create(part.Key, Refunds.OfBuildingOrResearch(part.Value,
                (Ids.Resources.Contains(part.Key) ? resources : items) / 100f)));
    }
}
