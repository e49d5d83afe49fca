namespace Ostrevalde.Game.Guild;

/// <summary>A member's wish for help with a building or a research.</summary>
public sealed class GuildHelpRequest
{
    public enum HelpType { Construction, Research }

    public enum Result { Sent, Requested, Received, CantSend }

    public bool CanHelp => false;
}
