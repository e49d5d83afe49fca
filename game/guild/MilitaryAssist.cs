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
    public static event Action<MilitaryAssist>? AssistStartedEvent, AssistArrivedEvent;
    public static event Action<MilitaryAssist.Type>? AssistAttackedEvent;
    public static event Action? AssistsChangedEvent;

    /// <summary>Whether any ally guards the castle.</summary>
    public bool HasGarrison => false;
}
