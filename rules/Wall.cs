namespace Ostrevalde.Rules;

/// <summary>A wall that mends itself, beginning some time after the last siege.</summary>
public static class Wall
{
    // Without any regeneration the end would lie at infinity, and a price could not be named.
    const float SlowestRepair = 0.01f;

    public static DateTime RepairEnd(DateTime now, DateTime repairStart, float hitPoints, float maximum, float perSecond) =>
        (now > repairStart ? now : repairStart).AddSeconds((maximum - hitPoints) / MathF.Max(perSecond, SlowestRepair));

    public static float After(float seconds, float hitPoints, float maximum, float perSecond) =>
        MathF.Min(hitPoints + MathF.Max(seconds, 0) * perSecond, maximum);

    /// <summary>A stronger wall gains the added hit points at once, a weaker one loses them.</summary>
    public static float WithNewMaximum(float hitPoints, int oldMaximum, int newMaximum) =>
        Math.Clamp((int)hitPoints + newMaximum - oldMaximum, 0, newMaximum);
}
