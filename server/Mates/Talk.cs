using System.Text.RegularExpressions;
using Ostrevalde.Server.Chat;

namespace Ostrevalde.Server.Mates;

/// <summary>What one of them says. Nobody in particular when there is no speaker.</summary>
sealed record Said(string Speaker, Phrase Text);

/// <summary>Everything that can be said at an occasion: each time a line, or several that follow each other.</summary>
/// <param name="Words">A player who writes one of them gets an answer from here.</param>
sealed record Occasion(string Name, string[] Words, List<Said[]> Exchanges)
{
    /// <summary>The valley has answers of its own.</summary>
    public bool IsFor(ChatRoom room) => Name.StartsWith("valley") == (room.Channel == Channels.Kingdom);

    public bool IsAskedFor(string text) =>
        Words.Any(word =>
            Regex.IsMatch(text, char.IsLetter(word[0]) ? $@"\b{word}\b" : Regex.Escape(word), RegexOptions.IgnoreCase));
}

/// <summary>The texts in the folder "talk".</summary>
static class Talk
{
    const string Anybody = "*";

    public static IReadOnlyList<Occasion> Occasions { get; } = [.. Resources.SelectMany(Read)];

    public static Occasion At(string occasion) => Occasions.First(one => one.Name == occasion);

    static IEnumerable<string> Resources =>
        typeof(Talk).Assembly.GetManifestResourceNames().Where(name => name.StartsWith("talk/")).Order();

    static IEnumerable<Occasion> Read(string resource)
    {
        using var text = new StreamReader(typeof(Talk).Assembly.GetManifestResourceStream(resource)!);
        return text.ReadToEnd().Split("\n[").Skip(1).Select(ReadOccasion).ToArray();
    }

    // "name] word word", then the exchanges with an empty line between them.
    static Occasion ReadOccasion(string text)
    {
        var head = text[..text.IndexOf('\n')].Split(']');
        var exchanges = text[head.Sum(part => part.Length + 1)..].Split("\n\n", StringSplitOptions.RemoveEmptyEntries);
        return new(head[0], head[1].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            [.. exchanges.Select(ReadExchange).Where(exchange => exchange.Length > 0)]);
    }

    // Each English line is followed by the same in German.
    static Said[] ReadExchange(string text) =>
        [.. text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Chunk(2)
            .Select(lines => ReadLine(lines[0], lines[1]))];

    static Said ReadLine(string english, string german)
    {
        var space = english.IndexOf(' ');
        var speaker = english[..space];
        return new(speaker == Anybody ? "" : speaker, new(english[space..].Trim(), german.Trim()));
    }
}
