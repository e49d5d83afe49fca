namespace Ostrevalde.Game.Guild;

/// <summary>A member's wish for help with a building or a research.</summary>
public sealed class GuildHelpRequest
{
    public enum HelpType { Construction, Research }

    public enum Result { Sent, Requested, Received, CantSend }

    public string playerId = "", targetId = "";
    public HelpType helpType;
    public int targetLvl, helpCount, helpLimit;
    public DateTime finishTime;

    public bool IsFinished { get; init; }
    public bool IsCancelled { get; init; }
    public bool IsJustStarted => helpCount == 0 && !IsFinished && !IsCancelled;

    /// <summary>Still wanted, and not yet helped by this player.</summary>
    public bool CanHelp => helpCount < helpLimit;
}
