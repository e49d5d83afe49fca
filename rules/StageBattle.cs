namespace Ostrevalde.Rules;

/// <summary>How heroes fare against the waves of a stage. There is no chance in
/// it: who comes back stronger does better.</summary>
public static class StageBattle
{
    const float MightOfEnemyLevel = 40, ShortestWave = 8, LongestWave = 38;

    /// <summary>Who stands in front takes the blows for those behind.</summary>
    static readonly float[] exposure = [1.5f, 1.125f, 0.75f];

    /// <summary>How one hero did. Blows are counted in might, health is a fraction.</summary>
    public sealed class Fighter(float might, int place)
    {
        public float Health { get; private set; } = 1;
        public float Dealt { get; private set; }
        public float Taken { get; private set; }
        public bool Stands => Health > 0;
        internal float Might => Stands ? might : 0;

        /// <summary>Fights a wave and tells for how much of it he stood.</summary>
        internal float Fight(float danger, float share)
        {
            if (!Stands) return 0;
            var loss = danger / 2 * exposure[Math.Min(place, exposure.Length - 1)];
            var endured = MathF.Min(Health / loss, 1);
            Dealt += share * endured;
            Taken += loss * endured * might;
            Health = endured < 1 ? 0 : Health - loss;
            return endured;
        }
    }

    /// <summary>How things stand after a wave; healths are fractions.</summary>
    public sealed record Wave(float[] Heroes, float Enemies, float Seconds);

    public sealed record Outcome(Fighter[] Heroes, Wave[] Waves)
    {
        public int Stars => Heroes.Count(hero => !hero.Stands) switch
        {
            0 => 3,
            var fallen when fallen == Heroes.Length => 0,
            1 => 2,
            _ => 1,
        };
    }

    /// <param name="heroes">The might of each, from the front to the back.</param>
    /// <param name="waves">The levels of the enemies.</param>
    public static Outcome Fight(IReadOnlyCollection<float> heroes, IEnumerable<int[]> waves)
    {
        Fighter[] fighters = [.. heroes.Select((might, place) => new Fighter(might, place))];
        var fought = new List<Wave>();
        foreach (var levels in waves)
            if (fighters.Any(hero => hero.Stands))
                fought.Add(Fight(fighters, MightOfEnemyLevel * levels.Sum(), heroes.Sum()));
        return new(fighters, [.. fought]);
    }

    static Wave Fight(Fighter[] heroes, float enemies, float might)
    {
        var danger = enemies / might;
        var standing = heroes.Sum(hero => hero.Might);
        var endured = heroes.Max(hero => hero.Fight(danger, enemies * hero.Might / standing));
        return new([.. heroes.Select(hero => hero.Health)], 1 - endured, MathF.Min(ShortestWave + 30 * danger, LongestWave));
    }
}
