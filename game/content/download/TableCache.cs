using System.Text.Json;

namespace Ostrevalde.ContentDownloader;

/// <summary>
/// The folder of downloaded tables: a file for each, and a manifest that tells their versions. Nothing here throws,
/// because a full disk or a damaged file must not keep anybody from playing.
/// </summary>
public sealed class TableCache
{
    const string ManifestFileName = "manifest", TableFileExtension = ".txt";
    const int Unversioned = -1;

    static readonly JsonSerializerOptions fields = new() { IncludeFields = true };

    readonly string folder;

    public TableCache(string folder)
    {
        this.folder = folder;
        LoadManifest();
    }

    public VersionInfo Manifest { get; private set; } = new();

    public string Read(string table) => TableFileExists(table) && Try(() => File.ReadAllText(FileOf(table)), out var text) ? text : "";

    public bool Has(string table, int version) => Manifest.tables.TryGetValue(table, out var held) && held == version && TableFileExists(table);

    bool TableFileExists(string table) => IsFileName(table) && File.Exists(FileOf(table));

    /// <summary>The names come from the server. One that would leave the folder is not a table.</summary>
    public static bool IsFileName(string table) => table.Length > 0 && table is not ("." or "..") && table.IndexOfAny(['/', '\\', ':', '\0']) < 0;

    public bool Write(string table, string text, int version)
    {
        if (!IsFileName(table) || !WriteWhole(FileOf(table), text)) return false;

        Manifest.tables[table] = version;
        return true;
    }

    /// <summary>Deletes the file alone: the manifest still knows the table, so the next fetch brings it back.</summary>
    public void Delete(string table)
    {
        if (TableFileExists(table)) Try(() => File.Delete(FileOf(table)));
    }

    public void DeleteAll()
    {
        if (Directory.Exists(folder)) Try(() => Directory.Delete(folder, recursive: true));
        LoadManifest();
    }

    public void SaveManifest() => WriteWhole(Path.Combine(folder, ManifestFileName), JsonSerializer.Serialize(Manifest, fields));

    void LoadManifest()
    {
        Manifest = new() { target = "initial" };
        Try(() => Directory.CreateDirectory(folder));
        var file = Path.Combine(folder, ManifestFileName);
        if (File.Exists(file) && Try(() => JsonSerializer.Deserialize<VersionInfo>(File.ReadAllText(file), fields), out var saved) && saved.tables is not null)
            Manifest = saved;
        Try(AddUnversionedFiles);
    }

    void AddUnversionedFiles()
    {
        foreach (var file in Directory.EnumerateFiles(folder).Select(path => Path.GetFileName(path)))
            if (file.EndsWith(TableFileExtension, StringComparison.Ordinal) && file.Length > TableFileExtension.Length)
                Manifest.tables.TryAdd(file[..^TableFileExtension.Length], Unversioned);
    }

    string FileOf(string table) => Path.Combine(folder, table + TableFileExtension);

    // Under another name first: a program that is killed meanwhile leaves the old file, not half of the new one.
    static bool WriteWhole(string file, string text) => Try(() =>
    {
        File.WriteAllText(file + ".new", text);
        File.Move(file + ".new", file, overwrite: true);
    });

    static bool Try(Action action) => Try<object>(() => { action(); return true; }, out _);

    static bool Try<T>(Func<T?> action, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? result) where T : class
    {
        try
        {
            result = action();
            return result is not null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"Content cache: {fault.Message}");
            result = null;
            return false;
        }
    }
}
