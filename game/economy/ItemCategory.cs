namespace Ostrevalde.Game.Economy;

public enum ItemCategory
{
    Special, Resource, SpeedUp, Combat, Chest, MonsterMaterial, ResourceMaterial, Meta, HeroSoul,
    HeroGear, Material, None
}

/// <summary>What a speed-up applies to.</summary>
public enum TimeSkipTarget
{
    Any, Travel, Building, WallRepair, Research, TroopTrain, TroopHeal, TrapTrain, TrapHeal,
    HeroGrade, HeroRank
}
