using Ostrevalde.Rules.Wire;

namespace Ostrevalde.Rules;

/// <summary>How many marches a player may send, how large, how far and how fast. A
/// pace is the number of seconds for one tile.</summary>
public static class Marches
{
    public const string RecallItem = GameConstants.ItemWithdraw;

    /// <summary>Marches that may be out at the same time.</summary>
    public static int Most(Bonuses bonuses) =>
        (int)bonuses.Buildings(BuildingStat.ArmyLimit) + (int)bonuses.Research(Tech.MoreMarches);

    /// <param name="commands">What each hero who goes along adds.</param>
    /// <param name="huntLimit">What the hunted monster lets near.</param>
    public static int MostTroops(int armySize, IEnumerable<int> commands, int huntLimit = int.MaxValue) =>
        Math.Min(armySize, huntLimit) + commands.Sum();

    public static float Distance(int x, int y, int toX, int toY) =>
        MathF.Sqrt(((float)toX - x) * (toX - x) + ((float)toY - y) * (toY - y));

    /// <summary>Without a pace there is no way: -1.</summary>
    public static int Seconds(float distance, float pace) =>
        pace <= 0 ? -1 : Numbers.Truncate(MathF.Ceiling(distance * pace));

    /// <param name="army">The pace of its slowest unit.</param>
    public static float Pace(float army, Bonuses bonuses) => army / Times(bonuses.Research(Tech.MarchSpeed));

    /// <param name="embassy">What the ally's embassy does for those who come to help, in percent.</param>
    public static float ReinforcingPace(float army, float embassy, Bonuses bonuses) => Pace(army, bonuses) / Times(embassy);

    public static float HuntingPace(float monster, Bonuses bonuses) =>
        monster / Times(bonuses.Research(Tech.HuntSpeed));

    public static float SupplyPace(Bonuses bonuses) =>
        bonuses.Buildings(BuildingStat.SupplySpeed) / Times(bonuses.Buildings(BuildingStat.SupplySpeedBoost));

    static float Times(float percent) => (100 + percent) / 100;
}
