using static Ostrevalde.Client.ResponseErrorDisplayer;

namespace Ostrevalde.Client;

/// <summary>How loudly, and in which words, the player learns of a refusal. Each domain adds its own.</summary>
public static class Refusals
{
    const string General = "text_error_general";

    // The most exact entry counts: a certain refusal of a certain call, then the call, then the refusal.
    static readonly Dictionary<(int? Method, string? Error), (DisplayType Type, Func<string> Text)> all = [];

    static Refusals() => Domains.Know();

    public static void Add(string error, DisplayType type, string textId) => Add(error, type, () => textId);
    public static void Add(string error, DisplayType type, Func<string> text) => all.Add((null, error), (type, text));

    public static void Add(ServerMethods.Method method, DisplayType type, string textId = General) =>
        all.Add((method.code, null), (type, () => textId));

    public static void Add(ServerMethods.Method method, string error, DisplayType type, string textId = General) =>
        all.Add((method.code, error), (type, () => textId));

    internal static ErrorInfo Find(int method, string? error)
    {
        foreach (var key in new (int?, string?)[] { (method, error), (method, null), (null, error) })
            if (all.TryGetValue(key, out var entry)) return new(entry.Type, entry.Text());
        return new(DisplayType.ErrorPopup, General);
    }
}
