namespace Ostrevalde.Game.Content;

/// <summary>A downloaded table: the rows stand under "data".</summary>
public abstract class ContentTable
{
    public abstract bool IsEmpty { get; }
}

/// <summary>A table whose rows fill the records of <typeparamref name="T"/>, or JsonElement where the columns are ids.</summary>
public sealed class TypedContentTable<T> : ContentTable
{
    public T[]? data;

    public override bool IsEmpty => data is not { Length: > 0 };
}
