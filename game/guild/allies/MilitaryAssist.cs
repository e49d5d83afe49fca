using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Guild;

/// <summary>Troops that an ally has sent to the player's castle: to its camp, or to its embassy.</summary>
public sealed class MilitaryAssist
{
    public enum Type { Garrison, Reinforce }

    public Type type;
    public string expeditionId = "", userId = "", userName = "";
    public UnitStack[] units = [];
    public bool isTravelling;

    public int Quantity => units.Sum(unit => unit.quantity);
}
