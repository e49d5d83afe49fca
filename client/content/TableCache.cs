using System.Text.Json;

namespace Ostrevalde.Client;

/// <summary>
/// The folder of downloaded tables: a file for each, and a manifest that tells their versions. Nothing here throws,
/// because a full disk or a damaged file must not keep anybody from playing.
/// </summary>
public sealed class TableCache
{
    const string ManifestFileName = "manifest", TableFileExtension = ".txt";
    const int Unversioned = -1;

    readonly string folder;

    public TableCache(string folder)
    {
        this.folder = folder;
        LoadManifest();
    }

    public VersionInfo Manifest { get; private set; } = new();

    public string Read(string table) =>
        IsFileName(table) && SaveManager.TryLoadFile(FileOf(table), out var text) ? text : "";

    public bool Has(string table, int version) =>
        Manifest.tables.TryGetValue(table, out var held) && held == version && TableFileExists(table);

    bool TableFileExists(string table) => IsFileName(table) && File.Exists(FileOf(table));

    /// <summary>The names come from the server. One that would leave the folder is not a table.</summary>
    public static bool IsFileName(string table) =>
        table.Length > 0 && table is not ("." or "..") && table.IndexOfAny(['/', '\\', ':', '\0']) < 0;

    public bool Write(string table, string text, int version)
    {
        if (!IsFileName(table) || !SaveManager.SaveFile(FileOf(table), text)) return false;

        Manifest.tables[table] = version;
        return true;
    }

    /// <summary>Deletes the file alone: the manifest still knows the table, so the next fetch brings it back.</summary>
    public void Delete(string table)
    {
        if (TableFileExists(table)) SaveManager.DeleteFile(FileOf(table));
    }

    public void DeleteAll()
    {
        if (Directory.Exists(folder)) SaveManager.Try(() => Directory.Delete(folder, recursive: true));
        LoadManifest();
    }

    public void SaveManifest() =>
        SaveManager.SaveFile(Path.Combine(folder, ManifestFileName),
            JsonSerializer.Serialize(Manifest, JsonUtils.Options));

    void LoadManifest()
    {
        Manifest = new() { target = "initial" };
        SaveManager.Try(() => Directory.CreateDirectory(folder));
        if (SaveManager.TryLoadFile(Path.Combine(folder, ManifestFileName), out var text)
            && JsonUtils.TryParse<VersionInfo>(text, out var saved) && saved.tables is not null) Manifest = saved;
        SaveManager.Try(AddUnversionedFiles);
    }

    void AddUnversionedFiles()
    {
        foreach (var file in Directory.EnumerateFiles(folder).Select(path => Path.GetFileName(path)))
            if (file.EndsWith(TableFileExtension, StringComparison.Ordinal) && file.Length > TableFileExtension.Length)
                Manifest.tables.TryAdd(file[..^TableFileExtension.Length], Unversioned);
    }

    string FileOf(string table) => Path.Combine(folder, table + TableFileExtension);
}
