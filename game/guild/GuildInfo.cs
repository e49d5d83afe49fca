namespace Ostrevalde.Game.Guild;

/// <summary>A guild and its members.</summary>
public sealed class GuildInfo
{
    public string name = "", tag = "";
}
