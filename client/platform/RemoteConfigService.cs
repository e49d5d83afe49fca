namespace Ostrevalde.Client;

/// <summary>
/// Values that the game's operators may change at any time. This one reads them from a file among the game's own.
/// </summary>
public class RemoteConfigService
{
    public const string FileName = "remote_config.json";

    /// <summary>Whoever has just come wants to play. A quarter of an hour later he may be asked for a rating.</summary>
    static readonly Dictionary<string, string> wishes = new() { [GameConstants.RaterRemoteKey] = "4;900" };

    Dictionary<string, string> defaults = [], fetched = [], active = [];

    public virtual Task SetDefaults(IReadOnlyDictionary<string, string> values)
    {
        defaults = new(values);
        return Task.CompletedTask;
    }

    public virtual Task Fetch()
    {
        fetched = new(wishes);
        if (!SaveManager.TryLoadFile(FileName, out var text)
            || !JsonUtils.TryParse<Dictionary<string, string>>(text, out var values)) return Task.CompletedTask;
        foreach (var (key, value) in values) fetched[key] = value;
        return Task.CompletedTask;
    }

    public virtual Task Activate()
    {
        active = fetched;
        return Task.CompletedTask;
    }

    public string GetValue(string key) => active.GetValueOrDefault(key) ?? defaults.GetValueOrDefault(key) ?? "";

    public IEnumerable<(string Key, string Source, string Value)> GetAllValues() =>
        defaults.Keys.Union(active.Keys).Select(key => (key, active.ContainsKey(key) ? "remote" : "default", GetValue(key)));
}
