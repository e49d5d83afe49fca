namespace Ostrevalde.Game.Economy;

/// <summary>Something that strengthens the player for a while.</summary>
public sealed record Buff(string id, DateTime startTime, DateTime endTime);

/// <summary>A buff as the server tells it.</summary>
public sealed record BuffResponse(string buffId, ulong startTimestamp, ulong finishTimestamp)
{
    public Buff ToBuff() => new(buffId, startTimestamp.ToDateTime(), finishTimestamp.ToDateTime());
}
