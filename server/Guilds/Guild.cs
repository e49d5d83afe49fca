namespace Ostrevalde.Server.Guilds;

/// <summary>Colours by their hex text, shape and crest by their ids.</summary>
sealed record Banner(string primaryColor, string secondaryColor, string shape, string crest);

/// <summary>A guild. Each player's document says to which one he belongs.</summary>
sealed class Guild
{
    public required string Id, Name, Tag, Kingdom;
    public required Banner Banner;
}
