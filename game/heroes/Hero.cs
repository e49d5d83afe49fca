namespace Ostrevalde.Game.Heroes;

/// <summary>One of the player's heroes.</summary>
public sealed class Hero
{
    /// <summary>The kind of hero; also names the portrait and the model.</summary>
    public string id = "";
}
