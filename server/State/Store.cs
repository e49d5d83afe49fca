using Microsoft.Data.Sqlite;

namespace Ostrevalde.Server.State;

/// <summary>The world's file. What is written between two commits survives a crash as a whole, or leaves no trace.</summary>
sealed class Store : IDisposable
{
    /// <summary>The fault of opening a world that another program has open.</summary>
    public const int Locked = 5;

    const string Tables =
        """
        CREATE TABLE document(kind TEXT, id TEXT, body BLOB, PRIMARY KEY(kind, id));
        CREATE TABLE event(id INTEGER PRIMARY KEY, due INTEGER, kind TEXT, subject TEXT);
        CREATE INDEX event_due ON event(due);
        CREATE TABLE answer(player TEXT, request TEXT, status INTEGER, type TEXT, body BLOB, at INTEGER, PRIMARY KEY(player, request));
        CREATE TABLE credential(login TEXT PRIMARY KEY, salt BLOB, hash BLOB, player TEXT);
        CREATE TABLE token(hash TEXT PRIMARY KEY, player TEXT, expires INTEGER);
        CREATE TABLE name(folded TEXT PRIMARY KEY, player TEXT);
        CREATE TABLE social(account TEXT PRIMARY KEY, player TEXT);
        PRAGMA user_version = 1;
        """;

    readonly SqliteConnection file;
    readonly Dictionary<string, SqliteCommand> commands = [];
    bool writing;

    public Store(string folder)
    {
        Directory.CreateDirectory(folder);
        file = new SqliteConnection($"Data Source={Path.Combine(folder, "world.db")};Pooling=False;Default Timeout=1");
        try { Open(); }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    /// <summary>Values stand in the text as $1, $2 and so on.</summary>
    public int Write(string sql, params ReadOnlySpan<object?> values)
    {
        if (!writing) Run("BEGIN IMMEDIATE");
        writing = true;
        return Command(sql, values).ExecuteNonQuery();
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> values)
    {
        using var reader = Command(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(row(reader));
        return rows;
    }

    public void Commit() => End("COMMIT");

    public void Rollback() => End("ROLLBACK");

    public void Dispose() => file.Dispose();

    void Open()
    {
        file.Open();
        // A second server on the same folder fails here; it must not write beside the first.
        Run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
        if (Read("PRAGMA user_version", row => row.GetInt32(0)).Single() == 0) Run($"BEGIN IMMEDIATE; {Tables} COMMIT");
    }

    void End(string how)
    {
        if (writing) Run(how);
        writing = false;
    }

    void Run(string sql) => Command(sql, []).ExecuteNonQuery();

    SqliteCommand Command(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
            commands[sql] = command = new SqliteCommand(sql, file);
        command.Parameters.Clear();
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }
}
