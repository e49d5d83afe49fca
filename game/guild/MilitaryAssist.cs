namespace Ostrevalde.Game.Guild;

/// <summary>Troops that an ally has sent to the player's castle.</summary>
public sealed class MilitaryAssist
{
    public enum Type { Garrison, Reinforce }

    public Type type;
    public string userName = "";
}

/// <summary>Knows who helps the player with troops.</summary>
public sealed class MilitaryAssistKeeper
{
    public static readonly Event<MilitaryAssist> AssistStartedEvent = new(), AssistArrivedEvent = new();
    public static readonly Event<MilitaryAssist.Type> AssistAttackedEvent = new();
    public static readonly Event AssistsChangedEvent = new();

    /// <summary>Whether any ally guards the castle.</summary>
    public bool HasGarrison => false;

    public bool AnyAssists() => false;

    /// <summary>Asks how many troops a guild member can take in, and notes that in his record.</summary>
    public RequestAsyncOp LoadReinforcementStatus(GuildInfo.Member member) =>
        RequestCreator.CreateAuthorized(ServerMethods.Expeditions.GetReinforceStatus).SetUrlParameters(member.id).SetDoneCallback(
            new ResponseHandler("Load reinforcement status", null, new ResponseCallbackJson<ReinforceStatusResponse>([200], status =>
                (member.reinforceTaken, member.reinforceCapacity, member.embassyLevel) = (status.taken, status.maxLimit, status.embassyLevel)))).Start();

    sealed record ReinforceStatusResponse(int taken, int maxLimit, int embassyLevel);
}
