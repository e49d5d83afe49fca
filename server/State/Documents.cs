namespace Ostrevalde.Server.State;

/// <summary>All aggregates of one kind, each a JSON document on disk that becomes an object when it is first asked for.</summary>
sealed class Documents<T>(Store store, string kind) where T : class
{
    sealed class Entry
    {
        public byte[] Saved = [];
        public T? Value;
    }

    readonly Dictionary<string, Entry> entries =
        store.Read("SELECT id, body FROM document WHERE kind = $1", row => (Id: row.GetString(0), Body: row.GetFieldValue<byte[]>(1)), kind)
            .ToDictionary(row => row.Id, row => new Entry { Saved = row.Body });

    readonly HashSet<string> asked = [];

    /// <summary>For looking around. Whoever changes one asks for it by its id, or the change is not saved.</summary>
    public IEnumerable<T> All => entries.Values.Select(Open);

    public T? Find(string id)
    {
        if (!entries.TryGetValue(id, out var entry)) return null;
        asked.Add(id);
        return Open(entry);
    }

    public void Add(string id, T value)
    {
        entries.Add(id, new Entry { Value = value });
        asked.Add(id);
    }

    public void Remove(string id)
    {
        entries.Remove(id);
        asked.Add(id);
        store.Write("DELETE FROM document WHERE kind = $1 AND id = $2", kind, id);
    }

    /// <summary>Writes what the step changed.</summary>
    public void Save()
    {
        foreach (var id in asked)
        {
            if (!entries.TryGetValue(id, out var entry)) continue;
            var body = Json.WriteDocument(Open(entry));
            if (body.AsSpan().SequenceEqual(entry.Saved)) continue;
            store.Write("INSERT OR REPLACE INTO document VALUES ($1, $2, $3)", kind, id, body);
            entry.Saved = body;
        }
    }

    public void StepEnded() => asked.Clear();

    /// <summary>Drops what a failed step did: the last saved form counts again.</summary>
    public void Forget()
    {
        foreach (var id in asked)
        {
            entries.Remove(id);
            foreach (var body in store.Read("SELECT body FROM document WHERE kind = $1 AND id = $2", row => row.GetFieldValue<byte[]>(0), kind, id))
                entries.Add(id, new Entry { Saved = body });
        }
        asked.Clear();
    }

    static T Open(Entry entry) => entry.Value ??= Json.ReadDocument<T>(entry.Saved);
}
