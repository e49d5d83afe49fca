namespace Ostrevalde.Client;

/// <summary>
/// What the game remembers for one player on this computer. Several can live side by side, told apart by a suffix.
/// </summary>
public static class SaveManager
{
    /// <summary>Set once at the start from the command line, before anything is read.</summary>
    public static string KeySuffix { get; set; } = "";

    static Host Host => World.Current.Host;

    public static void SetString(string key, string value)
    {
        if (key != KeySuffix) Host.Settings.Write(key + KeySuffix, value);
    }

    public static string? GetString(string key, string? defaultValue = null) =>
        key == KeySuffix ? null : Host.Settings.Read(key + KeySuffix) ?? defaultValue;

    public static void DeleteKey(string key) => Host.Settings.Write(key + KeySuffix, null);
    public static bool HasKey(string key) => Host.Settings.Read(key + KeySuffix) is not null;

    public static string GetAbsoluteFilePath(string relativePath) => Path.Combine(Host.DataFolder, relativePath);

    public static bool SaveFile(string path, string data) =>
        Try(() => ReplaceFile(GetAbsoluteFilePath(path), draft => File.WriteAllText(draft, data)));

    /// <summary>Replaces the whole file, or leaves it as it was. A crash never leaves half of it.</summary>
    /// <param name="write">Writes the new one to the path that it is given.</param>
    public static void ReplaceFile(string file, Action<string> write)
    {
        // Another program may save the same file at this moment.
        var draft = $"{file}.{Environment.ProcessId}";
        try
        {
            write(draft);
            File.Move(draft, file, overwrite: true);
        }
        // A full disk must not be left with halves of files that nobody reads.
        finally { File.Delete(draft); }
    }

    public static bool TryLoadFile(string path, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? data)
    {
        string? read = null;
        if (File.Exists(GetAbsoluteFilePath(path))) Try(() => read = File.ReadAllText(GetAbsoluteFilePath(path)));
        data = read;
        return data is not null;
    }

    public static void DeleteFile(string path) => Try(() => File.Delete(GetAbsoluteFilePath(path)));

    /// <summary>Works with files. The game goes on without them: a full disk must not keep anybody from playing.</summary>
    internal static bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception fault)
        {
            Log.Warning($"[{nameof(SaveManager)}] {fault.Message}");
            return false;
        }
    }
}
