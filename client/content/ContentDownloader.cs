namespace Ostrevalde.Client;

/// <summary>Fetches from the game server that is in use.</summary>
public sealed class ContentDownloader : ContentDownloaderBase
{
    public bool IsWorking { get; private set; }
    public bool LastGetResult { get; private set; }

    /// <summary>Whether the last refresh found any table changed, new or gone.</summary>
    public bool HasNewTables { get; private set; }

    /// <summary>Tables have arrived, but could not be written.</summary>
    public bool IsStorageFull { get; private set; }

    public void Init()
    {
        Follow(FetchingFinished, VersionGetSucceeded);
        Init(ServerManager.CurrentServer.address);
    }

    public void RefreshContent()
    {
        IsWorking = true;
        ServerUrl = ServerManager.CurrentServer.address;
        StartFetch();
    }

    public string GetData(string name) => ReadTableFromFile(name);
    public void RemoveContent(string name) => DeleteTable(name);
    public void Clear() => DeleteAllTables();

    void VersionGetSucceeded(FetchSummary summary)
    {
        IsWorking = false;
        LastGetResult = summary.IsSuccess;
        HasNewTables = summary.totalTables > 0;
        IsStorageFull = summary.unwrittenTables > 0;
    }
}
