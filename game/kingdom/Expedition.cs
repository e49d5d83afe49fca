namespace Ostrevalde.Game.Kingdom;

/// <summary>A march on the map.</summary>
public sealed class Expedition
{
    public string instanceId = "";
    public ExpeditionTask task;
    public ExpeditionStatus status;
}

/// <summary>One of the player's own marches.</summary>
public sealed record ExpeditionOwn(Expedition baseExpedition);
