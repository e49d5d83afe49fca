using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Client;

/// <summary>A downloaded table.</summary>
public abstract class ContentTable
{
    public abstract bool IsEmpty { get; }

    /// <summary>Throws when a column does not fit.</summary>
    public abstract void Read(string text);
}

/// <summary>A table whose rows fill the records of <typeparamref name="T"/>, or
/// JsonElement where the columns are ids.</summary>
public sealed class TypedContentTable<T> : ContentTable where T : new()
{
    public T[] data = [];

    public override bool IsEmpty => data.Length == 0;
    public override void Read(string text) => data = TableText.Read<T>(text);
}
