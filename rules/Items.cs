namespace Ostrevalde.Rules;

public static class Items
{
    /// <summary>Each chest draws for itself, and nobody waits for thousands of others.</summary>
    const int MostOfAny = 10_000;

    /// <param name="limit">That of the kind; 0 where it has none of its own.</param>
    public static int MostAtOnce(int limit) => limit > 0 ? limit : MostOfAny;
}
