namespace Ostrevalde.Client;

/// <summary>The languages that the game speaks, and where the choice comes from when the player made none.</summary>
public sealed class LocalizationSettings
{
    public enum LanguageSource { System, App }

    public sealed record Language(string id, string resourceId);

    public List<Language> languages { get; init; } = [new("en", "en"), new("de", "de")];
    public LanguageSource languageSource { get; init; } = LanguageSource.System;
    public string appLanguageId { get; init; } = "en";

    /// <summary>Shows the id itself where a text is missing.</summary>
    public bool showIdForMissingId { get; init; }

    public bool HasLanguage(string langId) => GetLanguage(langId) is not null;
    public Language? GetLanguage(string langId) => languages.Find(language => language.id == langId);
    public string? GetLanguageResourceName(string langId) => GetLanguage(langId)?.resourceId;
}
