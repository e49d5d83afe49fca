namespace Ostrevalde.Game.Core;

/// <summary>Values that the game's operators may change at any time. This one reads them from a file among the game's own.</summary>
public class RemoteConfigService
{
    public const string FileName = "remote_config.json";

    Dictionary<string, string> defaults = [], fetched = [], active = [];

    public virtual Task SetDefaults(IReadOnlyDictionary<string, string> values)
    {
        defaults = new(values);
        return Task.CompletedTask;
    }

    public virtual Task Fetch()
    {
        if (SaveManager.TryLoadFile(FileName, out var text) && JsonUtils.TryParse<Dictionary<string, string>>(text, out var values)) fetched = values;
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
