namespace Ostrevalde.Game.Guild;

public enum GuildGiftRarity { Hidden, Common, Uncommon, Rare, Epic, Legendary }
