using Ostrevalde.Rules;

namespace Ostrevalde.Game.Kingdom;

/// <summary>A march on the map, as everybody sees it. All lists of a kingdom share the same one.</summary>
public sealed class Expedition
{
    public string instanceId = "", playerId = "dummyplayer", playerName = "";
    public string? playerGuildTag;
    public KingdomMapAffiliation affiliation;
    public ExpeditionTask task;
    public ExpeditionStatus status;

    /// <summary>It was called back on its way.</summary>
    public bool cancelled;
    public IntVector2 origin = new(), target = new();

    /// <summary>Seconds of the current leg, and its end.</summary>
    public float travelDuration;
    public DateTime endTime;

    public bool IsWaiting() => status is ExpeditionStatus.Occupying or ExpeditionStatus.Waiting;
    public bool IsMoving() => status is ExpeditionStatus.Travelling or ExpeditionStatus.Returning;

    /// <summary>A rally also makes progress while it waits for others.</summary>
    public bool IsProgressing() => task == ExpeditionTask.LeadRally || IsMoving();

    /// <summary>Below 0 once the end has passed.</summary>
    public int GetRemainingSeconds() => DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, endTime);
    public int GetRemainingMillis() => DateTimeUtils.GetMillisBetweenDates(GameTime.UtcNow, endTime);

    /// <summary>How much of the current leg is done, from 0 to 1; -1 for a march that makes none.</summary>
    public float GetProgress()
    {
        if (!IsProgressing()) return -1;
        var left = GetRemainingMillis() / 1000f;
        return travelDuration == 0 ? left > 0 ? 0 : 1 : 1 - Math.Clamp(left / travelDuration, 0, 1);
    }

    /// <summary>Whether its way, drawn on without an end, touches a circle.</summary>
    public bool IntersectsArea(IntVector2 centre, float radius) =>
        MathfHelper.CircleIntersectsLine(centre, radius, origin, target);

    public void CopyFrom(Expedition other)
    {
        instanceId = other.instanceId;
        playerId = other.playerId;
        playerName = other.playerName;
        playerGuildTag = other.playerGuildTag;
        affiliation = other.affiliation;
        task = other.task;
        status = other.status;
        cancelled = other.cancelled;
        origin = other.origin;
        target = other.target;
        travelDuration = other.travelDuration;
        endTime = other.endTime;
    }
}

/// <summary>One of the player's own marches.</summary>
public sealed record ExpeditionOwn(Expedition baseExpedition)
{
    public string instanceId => baseExpedition.instanceId;
    public Army army = new();

    /// <summary>What lay at the target when the march was sent; none on an empty field.</summary>
    public string? locationId;
    public int locationLevel;

    /// <summary>How much the army can carry.</summary>
    public long capacity;
}

/// <summary>How far an own march has emptied a field.</summary>
/// <param name="capacityTotal">What it will carry home.</param>
public sealed record ExpeditionGatherInfo(float capacityTotal, DateTime startTime, DateTime endTime)
{
    public float GetProgressAt(DateTime date) => Gathering.Progress(date, startTime, endTime);
    public long GetCapacityUsedAt(DateTime date) => Gathering.SoFar(capacityTotal, date, startTime, endTime);
}

/// <summary>A march that a window wants to send.</summary>
public sealed record ExpeditionStartParams(ExpeditionTask task, IntVector2 origin, IntVector2 target)
{
    /// <summary>None for scouts.</summary>
    public Army? army;

    /// <summary>How often a hunter strikes.</summary>
    public int huntAttackCount = 1;
    public ItemStack[] supplies = [];

    /// <summary>How long a rally waits, or the march that leads the one to join.</summary>
    public string? rallyTimeId, rallyJoinId;
}
