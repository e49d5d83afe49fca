namespace Ostrevalde.Rules;

public static class Buffs
{
    public static readonly TimeSpan StarterRelocatorTime = TimeSpan.FromDays(7);

    /// <summary>A new buff ends every running one of its group, also one with more time left.</summary>
    /// <param name="groupOf">The group of a buff; null for one that the tables don't know.</param>
    public static List<T> Start<T>(IEnumerable<T> running, T added, Func<T, string?> groupOf) =>
        [.. running.Where(buff => groupOf(buff) != groupOf(added)), added];
}
