using System.Globalization;

namespace Ostrevalde.Client;

/// <summary>All texts of one language: a folder with a file for each domain, each line an id and its text.</summary>
public static class LanguageResource
{
    /// <returns>None for a language that has no texts.</returns>
    public static List<LocalizedText>? Load(string name)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "texts", name);
        if (!Directory.Exists(folder)) return null;
        var files = Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal);
        return [.. files.SelectMany(File.ReadLines).Where(line => line.Contains(' ')).Select(Read)];
    }

    /// <summary>"id text", or "id@0.85 text" for smaller letters.</summary>
    static LocalizedText Read(string line)
    {
        var space = line.IndexOf(' ');
        var id = line[..space];
        var text = line[(space + 1)..].Replace("\\n", "\n");
        var at = id.IndexOf('@');
        return at < 0 ? new(id, text) : new(id[..at], text, float.Parse(id[(at + 1)..], CultureInfo.InvariantCulture));
    }
}
