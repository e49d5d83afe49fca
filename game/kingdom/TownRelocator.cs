namespace Ostrevalde.Game.Kingdom;

/// <summary>Moves the player's castle to another place.</summary>
public sealed class TownRelocator
{
    /// <summary>Whether enemies are on their way who would find the castle gone.</summary>
    public bool WillRelocatingForceAttack() => false;

    /// <param name="mapPoint">None: somewhere.</param>
    public void RelocateTown(ItemStack relocatorItem, KingdomMapPoint? mapPoint = null) { }
}
