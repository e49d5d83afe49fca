namespace Ostrevalde.Game.Economy;

/// <summary>Something that strengthens the player for a while.</summary>
public sealed record Buff(string id, DateTime startTime, DateTime endTime);

/// <summary>A buff as the server tells it after an item was used.</summary>
public sealed class BuffResponse
{
    public string buffId = "";
    public ulong startTimestamp, finishTimestamp;

    public Buff ToBuff() => new(buffId, startTimestamp.ToDateTime(), finishTimestamp.ToDateTime());
}
