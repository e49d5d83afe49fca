namespace Ostrevalde.Client;

/// <summary>The badges that other domains show. Each domain adds its own.</summary>
public static class Badges
{
    static readonly Dictionary<AlertIndicator.AlertType, Alert> all = [];

    static Badges() => Domains.Know();

    public static void Add(AlertIndicator.AlertType type, Func<int> count, params INews[] changes) =>
        all.Add(type, new(count, changes));

    /// <summary>For what either waits or does not.</summary>
    public static void Add(AlertIndicator.AlertType type, Func<bool> isDue, params INews[] changes) =>
        all.Add(type, new(() => isDue() ? 1 : 0, changes) { IsCounted = false });

    internal static Alert Get(AlertIndicator.AlertType type) => all.GetValueOrDefault(type) ?? new(() => 0);
}
