namespace Ostrevalde.Game.Heroes;

/// <summary>One of the player's heroes.</summary>
public sealed class Hero
{
    /// <summary>The kind of hero, of which a player has one at most. It also names the portrait and the model.</summary>
    public string id = "";
    public string instanceId = "", grade = "common";
    public int level = 1, rank = 1;
    public bool owned, leader;

    /// <summary>For the six slots of the rank.</summary>
    public bool[] equippedGear = new bool[6];
}
