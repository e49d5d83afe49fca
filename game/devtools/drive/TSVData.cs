using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Ostrevalde.GoogleDriveAccess;

/// <summary>A table whose columns have names. Its text has a line for each row and
/// a tab between fields, without any quoting.</summary>
public sealed class TSVData(string[] keys) : IEnumerable<TSVData.Row>
{
    public const int DefaultDescriptorRowNumber = 2;
    const string Tag = "[TSVData] ", Ignored = "#IGNORE", End = "#EOF";

    readonly List<Row> rows = [];

    public IReadOnlyList<string> Keys => keys;
    public int Count => rows.Count;
    public Row this[int index] => rows[index];

    public void Add(Row row) => rows.Add(row);
    public Row? FindRow(Predicate<Row> match) => rows.Find(match);
    public IEnumerator<Row> GetEnumerator() => rows.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <param name="descriptorRow">The line with the names, from 1; what stands above it is for people.</param>
    public static TSVData GetDataFromTSVText(string text, int descriptorRow = DefaultDescriptorRowNumber)
    {
        if (descriptorRow < 1) descriptorRow = DefaultDescriptorRowNumber;
        var lines = GetMatrixFromTSVText(text);
        if (lines.Length <= descriptorRow)
        {
            Log.Warning(Tag + (lines.Length < descriptorRow ? "No descriptor row" : "No data"));
            return new([]);
        }
        var names = Array.ConvertAll(lines[descriptorRow - 1], name => name.Trim());
        int[] columns = [.. Enumerable.Range(0, names.Length).Where(column => IsKept(names, column))];
        var table = new TSVData([.. columns.Select(column => names[column])]);
        foreach (var line in lines.Skip(descriptorRow).TakeWhile(line => line[0] != End))
            if (line[0] != Ignored) table.Add(new(table.Keys, [.. columns.Select(column => line[column])]));
        return table;
    }

    /// <summary>All fields. The first line says how many there are in each; a line with fewer is a fault.</summary>
    public static string[][] GetMatrixFromTSVText(string text)
    {
        string[][] lines = [.. text.Split('\n').Select(line => line.TrimEnd('\r').Split('\t'))];
        var count = lines[0].Length;
        var tooShort = Array.FindIndex(lines, line => line.Length < count);
        if (tooShort >= 0)
            throw new ArgumentOutOfRangeException(nameof(text), $"Line {tooShort + 1} has fewer than {count} fields.");
        return Array.ConvertAll(lines, line => line[..count]);
    }

    static bool IsKept(string[] names, int column)
    {
        var first = Array.IndexOf(names, names[column]);
        if (names[column] != "" && first < column)
            Log.Error($"{Tag}Duplicate descriptor: {names[column]} at {first} and {column}");
        return names[column] != "" && first == column;
    }

    public sealed class Row(IReadOnlyList<string> keys, string[] values) : IEnumerable<KeyValuePair<string, string>>
    {
        public int Count => values.Length;

        public string this[string key] =>
            TryGetValue(key, out var value) ? value : throw new ArgumentOutOfRangeException(nameof(key), $"No key: {key}");

        public bool TryGetValue(string key, [NotNullWhen(true)] out string? value)
        {
            value = keys.Zip(values).FirstOrDefault(pair => pair.First == key).Second;
            return value is not null;
        }

        public IEnumerator<KeyValuePair<string, string>> GetEnumerator() =>
            keys.Zip(values, KeyValuePair.Create).GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
