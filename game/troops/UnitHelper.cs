namespace Ostrevalde.Game.Troops;

public static class UnitHelper
{
    /// <summary>The troop that a text of the tables or reports names; a trap counts as the troop it is made against.</summary>
    public static UnitSubType ParseSubType(string? subType) => subType switch
    {
        "Ranged" or "Anti Ranged" => UnitSubType.Archer,
        "Cavalry" or "Anti Cavalry" => UnitSubType.Cavalry,
        "Siege" => UnitSubType.Siege,
        _ => UnitSubType.Infantry,
    };
}
