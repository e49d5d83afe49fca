namespace Ostrevalde.Client;

/// <summary>What each badge counts, and whose news change it. Each domain adds its own.</summary>
public static class Badges
{
    static readonly Dictionary<AlertIndicator.AlertType, (Func<int> Count, INews[] Changes)> all = [];

    static Badges() => Domains.Know();

    public static void Add(AlertIndicator.AlertType type, Func<int> count, params INews[] changes) =>
        all.Add(type, (count, changes));

    internal static (Func<int> Count, INews[] Changes) Get(AlertIndicator.AlertType type) =>
        all.GetValueOrDefault(type, (() => 0, []));
}
