namespace Ostrevalde.Game.Guild;

/// <summary>A member's wish for help with a building or a research.</summary>
public sealed class GuildHelpRequest
{
    public enum HelpType { Construction, Research }

    public enum Result { Sent, Requested, Received, CantSend }

    /// <summary>Empty for work that no help has been asked for.</summary>
    public string id = "";
    public string playerId = "";
    public HelpType helpType;

    /// <summary>The building or research itself, and what it is by the tables.</summary>
    public string targetInstanceId = "", targetId = "";

    /// <summary>A building's old level, or the one that is researched.</summary>
    public int targetLvl;
    public int helpCount, helpLimit;
    public bool alreadyHelped;
    public DateTime startTime, finishTime;

    /// <summary>In seconds, as it was when help was asked for.</summary>
    public float duration;

    public bool IsFinished { get; set; }
    public bool IsCancelled { get; set; }
    public bool IsJustStarted => helpCount == 0 && !IsFinished && !IsCancelled;
    public bool CanHelp => helpCount < helpLimit && !alreadyHelped;

    /// <summary>Guild mates have helped the player himself with such a work.</summary>
    public bool HasShortened(HelpType type, int level) => playerId == UserManager.Instance.UserId && helpType == type
        && targetLvl == level && !IsCancelled && !IsJustStarted;
}
