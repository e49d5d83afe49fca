namespace Ostrevalde.Server.Chat;

/// <summary>Something that those who live here say. Each player reads it in his own language.</summary>
/// <param name="De">None for what a player wrote: that stays as it is.</param>
sealed record Phrase(string En, string? De = null)
{
    public string In(string language) => language.StartsWith("de", StringComparison.OrdinalIgnoreCase) ? De ?? En : En;

    /// <summary>Puts a name or a place where both texts leave room for it.</summary>
    public Phrase With(string room, string value) => new(En.Replace(room, value), De?.Replace(room, value));
}
