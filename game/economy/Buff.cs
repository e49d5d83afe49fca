namespace Ostrevalde.Game.Economy;

/// <summary>Something that strengthens the player for a while.</summary>
public sealed record Buff(string id, DateTime startTime, DateTime endTime);

public static class BuffResponses
{
    public static Buff ToBuff(this BuffResponse buff) => new(buff.buffId, buff.startTimestamp, buff.finishTimestamp);
}
