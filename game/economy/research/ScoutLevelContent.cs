namespace Ostrevalde.Game.Economy;

/// <summary>How fast scouts travel, and what they find out.</summary>
public sealed class ScoutLevelContent
{
    public sealed record ScoutDetail(bool basic, bool perTypeInfantry, bool perTypeRanged, bool perTypeCavalry,
        bool perTypeSiege, bool detailed);

    public string id = "";
    public int level, cost;
    public float speed;
    public required ScoutDetail infoTroop, infoTrap, infoGarrison, infoReinforcement;
    public bool canScoutIfLeaderPresent, canScoutWallHp, canScoutReinforcementPlayerName, canScoutGarrisonPlayerName,
        canScoutHeroes,
        canScoutReinforcementHeroes, canScoutGarrisonHeroes, canScoutLeader, canScoutRank, canScoutWoundedTroops,
        canScoutDamagedTraps, canScoutBuildings, canScoutBoosts;
}
