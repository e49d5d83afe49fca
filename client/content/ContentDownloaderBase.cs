namespace Ostrevalde.Client;

/// <summary>
/// Keeps a folder of content tables in step with the server: asks for the versions, fetches what is new, deletes what
/// is gone.
/// </summary>
/// <remarks>Its requests go past the game's request queue.</remarks>
public abstract class ContentDownloaderBase : Component
{
    public static readonly Event<FetchSummary> FetchingFinished = new();

    const int RetryLimit = 2;

    /// <summary>Gives up on a server that keeps silent, or the start would wait for it for ever.</summary>
    const double SecondsToAnswer = 20;

    TableCache cache = null!;
    bool isFetching;

    /// <summary>The address that all paths are appended to.</summary>
    protected string ServerUrl { get; set; } = "";

    /// <summary>Share of the tables that have been dealt with, from 0 to 1.</summary>
    public float Progress { get; private set; }

    public string ContentPath => Path.Combine(World.Host.DataFolder, "Content");

    protected void Init(string serverUrl)
    {
        ServerUrl = serverUrl;
        cache = new TableCache(ContentPath);
    }

    public VersionInfo GetLocalVersionInfo() => cache.Manifest;
    public string ReadTableFromFile(string tableName) => cache.Read(tableName);
    public void DeleteTable(string tableName) => cache.Delete(tableName);
    public void DeleteAllTables() => cache.DeleteAll();

    public void StartFetch()
    {
        if (!isFetching) Run(Fetch());
    }

    IEnumerator<Wait> Fetch()
    {
        isFetching = true;
        Progress = 0;
        var summary = new FetchSummary();

        string? list = null;
        yield return Wait.For(Get(ContentMethods.Versions, [], body => list = body));
        if (JsonUtils.TryParse<VersionInfoResponse>(list, out var response))
        {
            summary.versionFetched = true;
            summary.version = response.ToVersionInfo();
            yield return Wait.For(Update(summary));
            cache.Manifest.target = summary.version.target;
            cache.SaveManifest();
        }

        isFetching = false;
        Progress = 1;
        FetchingFinished.Invoke(summary);
    }

    IEnumerator<Wait> Update(FetchSummary summary)
    {
        var wanted = summary.version.tables;
        var outdated = wanted.Where(table => !cache.Has(table.Key, table.Value)).ToArray();
        var gone = cache.Manifest.tables.Keys.Except(wanted.Keys).ToArray();
        summary.totalTables = outdated.Length + gone.Length;

        foreach (var table in gone)
        {
            cache.Delete(table);
            cache.Manifest.tables.Remove(table);
        }
        summary.deletedTables = gone.Length;

        foreach (var (table, version) in outdated) Run(FetchTable(table, version, summary));
        while (summary.downloadedTables + summary.failedTables < outdated.Length)
        {
            Progress = (float)(gone.Length + summary.downloadedTables + summary.failedTables) / summary.totalTables;
            yield return Wait.Frame;
        }
    }

    IEnumerator<Wait> FetchTable(string table, int version, FetchSummary summary)
    {
        string? text = null;
        if (TableCache.IsFileName(table))
            yield return Wait.For(Get(ContentMethods.Table, [version, table], body => text = body));

        if (text is not null && cache.Write(table, text, version))
        {
            summary.downloadedTables++;
            yield break;
        }
        summary.failedTables++;
        if (text is not null) summary.unwrittenTables++;
    }

    /// <summary>Asks up to three times, without a pause between them.</summary>
    IEnumerator<Wait> Get(ServerMethods.Method method, object[] parameters, Action<string> done)
    {
        var request = RequestQueue.GetNewRequest(method.address, RequestVerb.GET).SetUrlParameters(parameters);
        for (var attempt = 0; attempt <= RetryLimit; attempt++)
        {
            Response? response = null;
            RequestQueue.SendPastQueue(ServerUrl, request, SecondsToAnswer, answer => response = answer);
            yield return Wait.Until(() => response is not null);
            if (response is { HttpCode: >= 200 and < 300, RawMessage: { } body })
            {
                done(body);
                yield break;
            }
            Log.Warning($"{request.GetUrl()}: {response!.NetworkErrorMessage ?? $"status {response.HttpCode}"}");
        }
    }
}
