namespace Ostrevalde.Client;

/// <summary>The downloaded tables.</summary>
public interface IContentSource
{
    /// <summary>The text of a table, empty when it has not been downloaded.</summary>
    string GetData(string tableName);
}

/// <summary>Turns the tables of one domain into the records that its managers and windows read.</summary>
public abstract class ContentPartHandler : Component
{
    readonly List<string> failedTables = [];

    protected IContentSource mainHandler = null!;

    public virtual void Init(IContentSource mainHandler) => this.mainHandler = mainHandler;

    /// <summary>Reads all tables of the part anew. What has been read before stays where a table fails.</summary>
    public virtual void PrepareContent() { }

    /// <summary>The same from the beginning. Rows that don't fit together fail the part, never the start.</summary>
    public void Prepare()
    {
        Reset();
        Try(GetType().Name, PrepareContent);
    }

    public virtual void Reset() => failedTables.Clear();

    public bool HasLoadedSuccessfully() => failedTables.Count == 0;
    public List<string> GetFailedTables() => failedTables;
    public void MarkTableFailed(string tableName) => failedTables.Add(tableName);
    public string GetTag() => $"[{GetType().Name}] ";

    public bool TryLoadContentTable<T>(string tableName, out T table) where T : ContentTable, new()
    {
        var read = table = new();
        return Try(tableName, () => read.Read(mainHandler.GetData(tableName)))
            && (!table.IsEmpty || Fail(tableName, "no rows"));
    }

    /// <summary>Loads a table and hands its rows over. A row that cannot be used fails the table.</summary>
    protected bool Load<TRow>(string tableName, Action<TRow[]> use) where TRow : new() =>
        TryLoadContentTable<TypedContentTable<TRow>>(tableName, out var table) && Try(tableName, () => use(table.data));

    bool Try(string tableName, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception fault)
        {
            return Fail(tableName, fault.Message);
        }
    }

    bool Fail(string tableName, string reason)
    {
        Log.Warning($"{GetTag()}{tableName}: {reason}");
        MarkTableFailed(tableName);
        return false;
    }
}
