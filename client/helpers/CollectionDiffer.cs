namespace Ostrevalde.Client;

/// <summary>What two collections share, and what only one of them has.</summary>
public sealed class CollectionDiffer<T>
{
    public readonly HashSet<T> common, listA, listB;

    public CollectionDiffer(IEnumerable<T> listA, IEnumerable<T> listB)
    {
        this.listA = [.. listA];
        this.listB = [.. listB];
        common = [.. this.listB.Where(this.listA.Contains)];
        this.listA.ExceptWith(common);
        this.listB.ExceptWith(common);
    }
}
