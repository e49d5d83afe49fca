namespace Ostrevalde.Client;

/// <summary>The versions of client, server and content. The server refuses whoever comes with others.</summary>
public sealed class VersionManager : MonoSingleton<VersionManager>
{
    public string? clientVersion { get; set; }
    public string? serverVersion { get; set; }
    public string? contentVersion { get; set; }

    public bool IsWorking { get; private set; }
    public bool HasValidVersion { get; private set; }

    /// <summary>The server has not been updated yet. It refuses this client as it refuses an old one.</summary>
    public bool IsNewerThanServer =>
        Version.TryParse(clientVersion, out var client) && Version.TryParse(serverVersion, out var server)
        && client > server;

    public static readonly Event ContentVersionChangedEvent = new();

    protected override void Init() => clientVersion = typeof(VersionManager).Assembly.GetName().Version!.ToString(3);

    public void LoadVersions()
    {
        IsWorking = true;
        Ask(ServerMethods.Other.Version, VersionsLoaded, _ => IsWorking = HasValidVersion = false);
    }

    public static void OpenUpdatePage()
    {
        if (OperatorPages.Update is { } page) World.Current.Host.OpenPage(page);
    }

    void VersionsLoaded(VersionResponse versions)
    {
        var hasChanged = contentVersion != versions.content;
        serverVersion = versions.server;
        contentVersion = versions.content;
        IsWorking = false;
        HasValidVersion = true;
        if (hasChanged) ContentVersionChangedEvent.Invoke();
    }
}
