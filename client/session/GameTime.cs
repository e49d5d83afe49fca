namespace Ostrevalde.Client;

/// <summary>The server's clock. All times of the game are read on it, never on the computer's.</summary>
public static class GameTime
{
    /// <summary>How far the server is ahead.</summary>
    public static TimeSpan Offset { get; private set; }

    public static DateTime UtcNow { get => World.Current.UtcNow + Offset; set => Offset = value - World.Current.UtcNow; }

    /// <summary>
    /// What the player's own clock will say then, even if it is wrong. To the nearest minute, as the offset is never quite
    /// the same.
    /// </summary>
    public static DateTime OnOwnClock(DateTime date) => (date - Offset).AddSeconds(30).ToLocalTime();
}
