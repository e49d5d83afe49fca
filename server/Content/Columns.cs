namespace Ostrevalde.Server.Content;

static class Columns
{
    /// <summary>Values by id as a row of a table holds them: one column each.</summary>
    public static Dictionary<string, object> ToColumns<T>(this IEnumerable<KeyValuePair<string, T>> values)
        where T : notnull =>
        values.ToDictionary(value => value.Key, value => (object)value.Value);
}
