namespace Ostrevalde.Rules;

/// <summary>How fast an army empties a field.</summary>
public static class Gathering
{
    /// <summary>Multiplies the speed that the tables give a field.</summary>
    public static float Speed(Bonuses bonuses) =>
        (100 + bonuses.Research(Tech.GatheringSpeed) + bonuses.Leader(HeroSkill.HarvestingSpeed)) / 100;

    /// <param name="perSecond">With everything that makes it faster.</param>
    public static TimeSpan Time(float amount, float perSecond) => TimeSpan.FromSeconds(amount / perSecond);

    /// <summary>How much of the whole amount has been loaded, from 0 to 1.</summary>
    public static float Progress(DateTime now, DateTime start, DateTime end) =>
        end <= start ? now >= end ? 1 : 0 : 1 - (float)Math.Clamp((end - now) / (end - start), 0, 1);

    public static long SoFar(float amount, DateTime now, DateTime start, DateTime end) =>
        (long)(Progress(now, start, end) * amount);
}
