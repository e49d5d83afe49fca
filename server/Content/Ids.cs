namespace Ostrevalde.Server.Content;

static class Ids
{
    public static readonly string[] Resources = ["food", "wood", "stone", "ore", "gold"];

    /// <summary>Amounts of food, wood, stone, ore and gold by id, without those that are 0.</summary>
    public static Dictionary<string, int> Cost(IEnumerable<double> amounts) =>
        Resources.Zip(amounts, (id, amount) => (id, amount: Curves.Whole(amount))).Where(c => c.amount > 0)
            .ToDictionary(c => c.id, c => c.amount);

    public static Dictionary<string, object> Columns<T>(IEnumerable<KeyValuePair<string, T>> values) where T : notnull =>
        values.ToDictionary(v => v.Key, v => (object)v.Value);
}
