using Microsoft.Data.Sqlite;

namespace Ostrevalde.Server.Inbox;

/// <summary>One player's messages, as they lie in the world's file.</summary>
sealed class MessageStore(Store store, Player player)
{
    const int PageLength = 20;
    const string Head = "id, type, title, created, read, sender, sender_name, claimable, claimed, favourite";

    /// <summary>Category, type, whether it is read and whether it is a favourite, of each message.</summary>
    public List<(string Category, string Type, bool IsRead, bool IsFavourite)> Overview() =>
        store.Read("SELECT category, type, read IS NOT NULL, favourite FROM message WHERE player = $1",
            row => (row.GetString(0), row.GetString(1), row.GetBoolean(2), row.GetBoolean(3)), player.Id);

    /// <summary>The newest before a date, without those that are kept apart as favourites.</summary>
    public InboxMessageResponse[] Page(string category, long before) =>
        Find("category = $2 AND NOT favourite AND created < $3", category, before);
    public InboxMessageResponse[] Favourites(long before) => Find("favourite AND created < $2", before);
    public InboxMessageResponse? Find(long id) => Find("id = $2", id).FirstOrDefault();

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

    public void DeleteRead(string category) =>
        store.Write("DELETE FROM message WHERE player = $1 AND category = $2 AND read IS NOT NULL AND NOT favourite",
            player.Id, category);

    InboxMessageResponse[] Find(string condition, params ReadOnlySpan<object?> values) =>
        [.. store.Read(
            $"SELECT {Head} FROM message WHERE player = $1 AND {condition} ORDER BY created DESC, id DESC LIMIT {PageLength}", ToWire, [player.Id, .. values])];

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
