namespace Ostrevalde.Game.HeroBattle;

/// <summary>The chance of one battle: the same seed draws the same numbers.</summary>
public sealed class Rng(int seed)
{
    const int Modulus = 65537;

    int state = seed % Modulus + Modulus;

    /// <summary>From 0 to 99.9 in tenths.</summary>
    public double Next()
    {
        state = (state * 75 + 74) % Modulus;
        return state % 1000 / 10.0;
    }

    /// <summary>In percent. What is certain anyway draws nothing.</summary>
    public bool Succeeds(double chance) => chance > 0 && (chance >= 100 || Next() < chance);
}
