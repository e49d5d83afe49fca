namespace Ostrevalde.Rules;

public static class Heroes
{
    /// <summary>From the plainest to the rarest.</summary>
    public static readonly string[] Grades = ["common", "uncommon", "rare", "epic", "legendary"];

    /// <param name="growth">What each level above the first adds.</param>
    public static float Might(float ofKind, float growth, int level, float ofRank, float ofGear) => ofKind + growth * (level - 1) + ofRank + ofGear;
}
