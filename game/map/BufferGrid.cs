namespace Ostrevalde.Game.Map;

/// <summary>Views of the cells of a grid. Its owner makes them, and moves them to other cells.</summary>
public abstract class BufferGrid<T> where T : class
{
    protected int sizeX, sizeY;
    protected Func<int, int, T> CreateElement = null!;
    protected Action<T, int, int> ReplaceElement = null!;

    public virtual void Init(int sizeX, int sizeY, int bufferSize, Func<int, int, T> createElement,
        Action<T, int, int> replaceElement)
    {
        this.sizeX = sizeX;
        this.sizeY = sizeY;
        CreateElement = createElement;
        ReplaceElement = replaceElement;
    }

    /// <summary>The cell's view; a grid that holds only some makes one if it has to.</summary>
    public abstract T? Get(int x, int y);

    /// <summary>The cell's view if it has one. Looking makes nothing and leaves no trace.</summary>
    public abstract T? SoftGet(int x, int y);

    /// <summary>Where the grid can grow, it does.</summary>
    public abstract T? ForceGet(int x, int y);
    public abstract bool IsBuffered(int x, int y);
    public abstract IEnumerable<T> GetBufferedElements();

    public T? Get(IntVector2 cell) => Get(cell.x, cell.y);
    public T? SoftGet(IntVector2 cell) => SoftGet(cell.x, cell.y);
    public T? ForceGet(IntVector2 cell) => ForceGet(cell.x, cell.y);
    public bool IsBuffered(IntVector2 cell) => IsBuffered(cell.x, cell.y);

    protected bool IsInside(int x, int y) => x >= 0 && y >= 0 && x < sizeX && y < sizeY;
}
