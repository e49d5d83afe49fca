namespace Ostrevalde.Client;

/// <summary>How a fetch ended.</summary>
public sealed record FetchSummary
{
    public bool versionFetched;
    public VersionInfo version = new();
    public int totalTables, downloadedTables, failedTables, deletedTables;

    /// <summary>Those among the failed ones that arrived.</summary>
    public int unwrittenTables;

    public bool IsSuccess => versionFetched && failedTables == 0;
}

/// <summary>A content version and the version of each of its tables. The manifest has this form too.</summary>
public sealed class VersionInfo
{
    public string target = "";
    public Dictionary<string, int> tables = [];
}

/// <summary>The server's list of tables.</summary>
public sealed class VersionInfoResponse
{
    public string? target;
    public Table?[]? sheets;

    public sealed class Table
    {
        public string? name;
        public int version;
    }

    /// <summary>A table that is listed twice counts with its last version.</summary>
    public VersionInfo ToVersionInfo()
    {
        var info = new VersionInfo { target = target ?? "" };
        foreach (var table in (sheets ?? []).OfType<Table>()) info.tables[table.name ?? ""] = table.version;
        return info;
    }
}
