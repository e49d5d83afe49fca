namespace Ostrevalde.Game.Map;

/// <summary>Has all its cells from the start, and others around them as soon as somebody needs them.</summary>
public sealed class ExpandableBufferGrid<T> : BufferGrid<T> where T : class
{
    readonly Dictionary<IntVector2, T> expandables = [];
    T[,] grid = new T[0, 0];

    public override void Init(int sizeX, int sizeY, int bufferSize, Func<int, int, T> createElement,
        Action<T, int, int> replaceElement)
    {
        base.Init(sizeX, sizeY, bufferSize, createElement, replaceElement);
        grid = new T[sizeX, sizeY];
        for (var x = 0; x < sizeX; x++)
            for (var y = 0; y < sizeY; y++) grid[x, y] = createElement(x, y);
    }

    public override T? Get(int x, int y) => IsInside(x, y) ? grid[x, y] : expandables.GetValueOrDefault(new(x, y));
    public override T? SoftGet(int x, int y) => Get(x, y);
    public override T ForceGet(int x, int y) => Get(x, y) ?? (expandables[new(x, y)] = CreateElement(x, y));
    public override bool IsBuffered(int x, int y) => true;
    public override IEnumerable<T> GetBufferedElements() => grid.Cast<T>();
}
