namespace Ostrevalde.Game.Content;

/// <summary>Turns the tables of one domain into the records that its managers and windows read.</summary>
public abstract class ContentPartHandler : Component
{
    readonly List<string> failedTables = [];

    protected ContentHandler mainHandler = null!;

    public virtual void Init(ContentHandler mainHandler) => this.mainHandler = mainHandler;

    /// <summary>Reads all tables of the part anew. What has been read before stays where a table fails.</summary>
    public virtual void PrepareContent() { }

    public virtual void Reset() => failedTables.Clear();

    public bool HasLoadedSuccessfully() => failedTables.Count == 0;
    public List<string> GetFailedTables() => failedTables;
    public void MarkTableFailed(string tableName) => failedTables.Add(tableName);
    public string GetTag() => $"[{GetType().Name}] ";

    public bool TryLoadContentTable<T>(string tableName, out T table) where T : ContentTable
    {
        if (JsonUtils.TryParse(mainHandler.GetData(tableName), out table!) && !table.IsEmpty)
            return true;

        MarkTableFailed(tableName);
        return false;
    }

    /// <summary>Loads a table and hands its rows over. A row that cannot be used fails the table.</summary>
    protected bool Load<TRow>(string tableName, Action<TRow[]> use)
    {
        if (!TryLoadContentTable<TypedContentTable<TRow>>(tableName, out var table))
            return false;

        try
        {
            use(table.data!);
            return true;
        }
        catch (Exception fault)
        {
            Log.Warning($"{GetTag()}{tableName}: {fault.Message}");
            MarkTableFailed(tableName);
            return false;
        }
    }
}
