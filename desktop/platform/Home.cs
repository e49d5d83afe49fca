namespace Ostrevalde.Desktop;

/// <summary>
/// What the game keeps on this computer: settings, the login, and the world that is played at home unless the settings
/// name another server.
/// </summary>
sealed class Home : IDisposable
{
    public Home(string folder, bool isDeveloper)
    {
        Folder = DataFolder.Prepare(folder);
        Settings = new KeptValues(Path.Combine(folder, "settings"));
        Credentials = new Credentials(Path.Combine(folder, "credentials"), folder == DataFolder.Usual ? null : Settings);
        if (string.IsNullOrWhiteSpace(Settings.Read("ServerAddress")))
            Server = new LocalServer(WorldIn(folder), isDeveloper);
    }

    public static string WorldIn(string folder) => Path.Combine(folder, "world");

    public string Folder { get; }
    public ISettings Settings { get; }
    public ICredentials Credentials { get; }
    public LocalServer? Server { get; }

    public void Dispose() => Server?.Dispose();
}
