using Microsoft.Data.Sqlite;

namespace Ostrevalde.Server.Inbox;

/// <summary>One player's messages, as they lie in the world's file.</summary>
sealed class MessageStore(Store store, Player player)
{
    const int PageLength = 20;

    /// <summary>No gifts wait in it.</summary>
    public const string IsEmptied = "(claimed OR claimable IS NOT TRUE)";
    const string Head = "id, type, title, created, read, sender, sender_name, claimable, claimed, favourite";

    /// <summary>How many messages there are of each kind.</summary>
    public List<(string Category, string Type, bool IsRead, bool IsFavourite, int Count)> Overview() => store.Read(
        "SELECT category, type, read IS NOT NULL AS isRead, favourite, COUNT(*) FROM message WHERE player = $1 GROUP BY category, type, isRead, favourite",
        row => (row.GetString(0), row.GetString(1), row.GetBoolean(2), row.GetBoolean(3), row.GetInt32(4)), player.Id);

    /// <summary>The newest before a date, without those that are kept apart as favourites.</summary>
    public InboxMessageResponse[] Page(string category, long before) =>
        FindPage("category = $2 AND favourite = 0 AND created < $3", category, before);
    public InboxMessageResponse[] Favourites(long before) => FindPage("favourite = 1 AND created < $2", before);
    public InboxMessageResponse? Find(long id) => Find("id = $2", id).FirstOrDefault();

    public bool Holds(string type, string sender) =>
        store.Read("SELECT 1 FROM message WHERE player = $1 AND type = $2 AND sender = $3", _ => true, player.Id, type, sender)
            .Count > 0;

    public byte[]? Read(long id, DateTime now)
    {
        if (store.Write("UPDATE message SET read = $1 WHERE id = $2 AND player = $3", now.ToUnixMilliseconds(), id,
            player.Id) == 0) return null;
        return store.Read("SELECT details FROM message WHERE id = $1", row => row.GetFieldValue<byte[]>(0), id).Single();
    }

    public void ReadAll(string category, DateTime now) =>
        store.Write("UPDATE message SET read = $1 WHERE player = $2 AND category = $3 AND read IS NULL",
            now.ToUnixMilliseconds(), player.Id, category);

    /// <summary>Messages whose rewards still wait, with their details. None of them gives twice.</summary>
    public List<(long Id, byte[] Details)> Claim(string category, long? id = null)
    {
        var waiting =
            store.Read(
                "SELECT id, details FROM message WHERE player = $1 AND claimable AND NOT claimed AND (category = $2 OR id = $3)",
            row => (Id: row.GetInt64(0), Details: row.GetFieldValue<byte[]>(1)), player.Id, category, id);
        foreach (var (message, _) in waiting) store.Write("UPDATE message SET claimed = 1 WHERE id = $1", message);
        return waiting;
    }

    public void ToggleFavourite(long id) =>
        store.Write("UPDATE message SET favourite = NOT favourite WHERE id = $1 AND player = $2", id, player.Id);
    public void Delete(long id) => store.Write("DELETE FROM message WHERE id = $1 AND player = $2", id, player.Id);

    /// <summary>What is a favourite stays, and so does what still holds gifts.</summary>
    public void DeleteRead(string category) =>
        store.Write($"""
            DELETE FROM message WHERE player = $1 AND category = $2 AND read IS NOT NULL AND NOT favourite AND {IsEmptied}
            """, player.Id, category);

    /// <summary>Ends between two moments: whoever asks for what is older would miss the rest of one.</summary>
    InboxMessageResponse[] FindPage(string condition, params ReadOnlySpan<object?> values) => Find($"""
        {condition} AND created >= IFNULL((SELECT created FROM message WHERE player = $1 AND {condition}
            ORDER BY created DESC LIMIT 1 OFFSET {PageLength - 1}), 0)
        """, values);

    InboxMessageResponse[] Find(string condition, params ReadOnlySpan<object?> values) =>
        [.. store.Read($"SELECT {Head} FROM message WHERE player = $1 AND {condition} ORDER BY created DESC, id DESC",
            ToWire, [player.Id, .. values])];

    InboxMessageResponse ToWire(SqliteDataReader row) =>
        new($"{row.GetInt64(0)}", row.GetString(1), row.GetString(2), Date(row, 3)!.Value, Date(row, 4))
        {
            sender = new(row.IsDBNull(5) ? "" : row.GetString(5), row.IsDBNull(6) ? "" : row.GetString(6)),
            receiver = new(player.Id, player.Name),
            claimable = row.GetBoolean(7),
            isClaimed = row.GetBoolean(8),
            isFavourite = row.GetBoolean(9),
        };

    static DateTime? Date(SqliteDataReader row, int column) =>
        row.IsDBNull(column) ? null : DateTime.UnixEpoch.AddMilliseconds(row.GetInt64(column));
}
