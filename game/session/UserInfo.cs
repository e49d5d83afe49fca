namespace Ostrevalde.Game.Session;

/// <summary>A player as windows show him.</summary>
public sealed record UserInfo
{
    public string id { get; set; } = "";
    public string name { get; set; } = "";
    public string race { get; set; } = "";

    /// <summary>The hero whose portrait stands for the player.</summary>
    public string avatar { get; set; } = "";
    public int lvl { get; set; }
    public long might { get; set; }
    public string guildId { get; set; } = "";
    public string guildTag { get; set; } = "";
    public string guildName { get; set; } = "";
    public long statKills { get; set; }
}

public sealed record UserLevelInfo(int level, int exp, int expToNextLevel, bool hasNextLevel);
