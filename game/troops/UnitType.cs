namespace Ostrevalde.Game.Troops;

public enum UnitType { Troop, Trap }

public enum UnitSubType { Infantry, Archer, Cavalry, Siege, Wall }

public enum UnitStat { Attack, Defense, Health, Might, Capacity, Speed, Upkeep }

public enum UnitOperationType { Train, Heal }
