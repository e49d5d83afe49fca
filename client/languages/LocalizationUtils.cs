namespace Ostrevalde.Client;

public static class LocalizationUtils
{
    // What the computer calls its language, where the game's id is another one.
    static readonly Dictionary<string, string> otherIds = new() { ["da"] = "dk", ["ja"] = "jp" };
    static readonly HashSet<string> known =
        ["en", "pl", "de", "dk", "es", "fr", "hu", "id", "it", "jp", "ko", "nl", "pt", "ru", "th", "tr", "zh", "vi", "ar"];

    public static string GetSystemLanguageId(string systemLanguage, string defaultLanguageId)
    {
        var id = systemLanguage.Split('-', '_', '.')[0].ToLowerInvariant();
        id = otherIds.GetValueOrDefault(id, id);
        return known.Contains(id) ? id : defaultLanguageId;
    }

    /// <summary>The scene's name and all objects down to this one, for log lines.</summary>
    public static string GetPath(SceneObject? thing) => thing is null ? "null" : thing.World?.Scene + thing;

    public static List<IFontLabel> GetAllSceneFontLabels() => [.. All(World.Current.Root)];
    public static List<ILocalizedLabel> GetAllSceneLocalizedLabels() =>
        [.. All(World.Current.Root).OfType<ILocalizedLabel>()];

    static IEnumerable<IFontLabel> All(SceneObject thing) =>
        thing.Components.ToArray().OfType<IFontLabel>().Concat(thing.Children.ToArray().SelectMany(All));
}
