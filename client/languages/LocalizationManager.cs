using System.Globalization;

namespace Ostrevalde.Client;

/// <summary>Turns text ids into the texts of the player's language. Every text
/// that a person reads passes through here.</summary>
public static class LocalizationManager
{
    const string PrefsKey = "Lang", ForcedPrefsKey = "ForcedEn", DefaultLangId = "en", DefaultLangResourceName = "main";
    /// <summary>What players see where a text is missing, and where it does not fit its parameters.</summary>
    public const string NoStringPlaceholder = "#ARGH", InvalidFormatPlaceholder = "#FOARGH";

    static readonly Dictionary<string, LocalizedText> localizedStrings = [];
    static World? world;
    static string currentLangId = DefaultLangId, appLanguageId = "";

    public static readonly Event<string> MissingIdEvent = new();

    public static LocalizationSettings Settings { get; set; } = new();

    /// <summary>For whoever checks the windows: makes each text longer, as other languages do.</summary>
    public static Func<string, string>? Stretch { get; set; }

    public static string CurrentLangId { get { Init(); return currentLangId; } }
    public static string SystemLangId => LocalizationUtils.GetSystemLanguageId(World.Current.Host.Language, DefaultLangId);
    public static List<string> GetAllDefinedLanguages() => [.. Settings.languages.Select(language => language.id)];
    public static bool HasLanguage(string langId) => Settings.HasLanguage(langId);
    public static string GetTag() => "[LocalizationManager] ";

    public static bool ForceEnglish
    {
        get { Init(); return appLanguageId == DefaultLangId; }
        set { if (value && !ForceEnglish) ForceLanguage(DefaultLangId); }
    }

    public static bool Has(string id)
    {
        Init();
        return localizedStrings.ContainsKey(id);
    }

    public static LocalizedText? Get(string id)
    {
        Init();
        if (localizedStrings.TryGetValue(id ?? "", out var text))
            return Stretch is null ? text : text with { text = Stretch(text.text) };
        MissingIdEvent.Invoke(id ?? "");
        Log.Warning($"{GetTag()}No string for: {id}");
        return null;
    }

    public static string GetText(string id) => Get(id)?.text ?? MissingId(id);

    public static string GetText(string id, params string[] args) =>
        Get(id) is { } text ? Format(text, args) : MissingId(id);

    public static string MissingId(string id) => Settings.showIdForMissingId ? id : NoStringPlaceholder;

    /// <summary>Fills {0}, {1} ... A text that does not fit its parameters gives a placeholder, never a failure.</summary>
    public static string Format(LocalizedText text, string[]? args)
    {
        try
        {
            return text.text.AsSpan().ContainsAny('{', '}')
                ? string.Format(text.text, (object?[])(args ?? throw new FormatException("No parameters"))) : text.text;
        }
        catch (FormatException exception)
        {
            Log.Warning($"{GetTag()}Exception for: {text.id} - {exception.Message}");
            return InvalidFormatPlaceholder;
        }
    }

    public static void ForceLanguage(string langId)
    {
        Init();
        if (!HasLanguage(langId))
        {
            Log.Warning($"{GetTag()}Trying to force lang: {langId} but it isnt defined, ignoring");
            return;
        }
        appLanguageId = langId;
        RefreshLang();
    }

    public static void ClearForcedLanguage()
    {
        Init();
        appLanguageId = "";
        RefreshLang();
    }

    /// <summary>Shows every label of the scene in the language that is loaded now.</summary>
    public static void ForceRefreshLabels()
    {
        foreach (var label in LocalizationUtils.GetAllSceneFontLabels()) label.Refresh();
    }

    // Once for each world, so that every test begins anew.
    static void Init()
    {
        if (world == World.Current) return;
        world = World.Current;
        currentLangId = DefaultLangId;
        localizedStrings.Clear();
        Load();
        RefreshLang();
    }

    static void Load()
    {
        var settings = world!.Host.Settings;
        // An older flag forced English; it becomes the saved language.
        if (settings.Read(ForcedPrefsKey) == "1")
        {
            settings.Write(ForcedPrefsKey, null);
            settings.Write(PrefsKey, DefaultLangId);
        }
        appLanguageId = settings.Read(PrefsKey) ?? "";
    }

    static void RefreshLang()
    {
        if (appLanguageId != "") SwitchTo(appLanguageId);
        else if (Settings.languageSource == LocalizationSettings.LanguageSource.System) SwitchTo(SystemLangId);
        else SwitchTo(Settings.appLanguageId is "" ? DefaultLangId : Settings.appLanguageId);
    }

    static void SwitchTo(string langId)
    {
        if (!HasLanguage(langId) && langId != DefaultLangId)
        {
            Log.Warning($"{GetTag()}Cant switch nonexistent lang ({langId}), switching to default");
            langId = DefaultLangId;
        }
        if (!HasLanguage(langId))
        {
            Log.Error($"{GetTag()}Default language (en) is not defined!");
            return;
        }
        LoadLang(langId);
        // A language that came from the computer is chosen again at every start.
        world!.Host.Settings.Write(PrefsKey, appLanguageId);
    }

    static void LoadLang(string langId)
    {
        currentLangId = langId;
        var name = Settings.GetLanguageResourceName(langId) ?? DefaultLangResourceName;
        if (LanguageResource.Load(name) is not { } loaded)
        {
            Log.Error($"{GetTag()}No resources");
            return;
        }
        localizedStrings.Clear();
        foreach (var text in loaded) localizedStrings[text.id] = text;
        CultureInfo.CurrentCulture = LocalizationUtils.GetCulture(langId, world!.Host.Language);
    }
}
