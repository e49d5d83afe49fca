namespace Ostrevalde.Game.Guild;

public sealed class Rally
{
    public enum RallyType { Attack, Defense }
}

/// <summary>The marches that the guild gathers for.</summary>
public sealed class RallyKeeper
{
    public static readonly Event RalliesChangedEvent = new(), RallyJoinedEvent = new(), JoinedRallyArrivedEvent = new(), JoinedRallyCancelledEvent = new();

    public int GetUnparticipatedRallyCount(bool includeOwnDefense) => Enum.GetValues<Rally.RallyType>().Sum(type => GetUnparticipatedRallyCount(type, includeOwnDefense));
    public int GetUnparticipatedRallyCount(Rally.RallyType type, bool includeOwnDefense) => 0;
}
