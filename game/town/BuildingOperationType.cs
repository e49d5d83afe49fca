namespace Ostrevalde.Game.Town;

public enum TownLoadStatus { NotLoaded, Loading, LoadFailed, Loaded }

public enum BuildingOperationType { Idle, Construct, Upgrade, Demolish }
