using System.Text.RegularExpressions;

namespace Ostrevalde.Game.KingdomView;

/// <summary>How places may be called.</summary>
static class BookmarkNames
{
    public static readonly Regex Excluded = new(GameConstants.BookmarkExcludeNamePattern);
    static readonly Regex start = new(GameConstants.BookmarkStartNamePattern);

    public static bool IsValid(string name) => name != "" && start.IsMatch(name);

    /// <summary>What is left of a text that somebody types.</summary>
    public static string Clean(string name) => Cut(Excluded.Replace(name, ""));

    public static string Cut(string name) => name.Within(GameConstants.MaxBookmarkNameLength);
}
