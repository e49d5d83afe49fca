namespace Ostrevalde.Game.Map;

/// <summary>The view of one cell of a map's ground.</summary>
public class BaseMapTile : Component
{
    const float SpawnDepth = 100;

    protected Transform? animationRoot;
    protected Solid? terrain, highlight;
    protected BaseMap? control;

    public int x { get; private set; }
    public int y { get; private set; }
    public BaseMapObjectStatic? staticObject { get; private set; }
    public IntVector2 Cell => new(x, y);

    public virtual void Init(BaseMap control, int x, int y)
    {
        this.control = control;
        this.x = x;
        this.y = y;
        terrain?.Mesh = TileSampler.Instance.GetTransitionTile(x, y) is { } pattern
            ? ResourceHandler.Instance.GetTile(pattern) : null;
        Object.Name = $"TilePattern|{x} {y}";
    }

    public virtual void SetObject(BaseMapObjectStatic? staticObject) => this.staticObject = staticObject;

    /// <summary>Frames the tile in a colour; none takes the frame away.</summary>
    public void SetStyle(SKColor? col)
    {
        if (highlight is null) return;
        highlight.IsActive = col is not null;
        highlight.Tint = col ?? SKColor.Empty;
    }

    public void ResetStyle() => SetStyle(staticObject?.GetTileStyleColor());
    public void Empty() => ResetStyle();

    public void SpawningAnimation()
    {
        if (animationRoot is not null) Run(Rise(animationRoot));
    }

    IEnumerator<Wait> Rise(Transform root)
    {
        root.LocalPosition -= new Vector3(0, SpawnDepth, 0);
        for (var left = 1f; left > 0;)
        {
            yield return Wait.Frame;
            var share = Math.Min(World.Game.Elapsed, left);
            root.LocalPosition += new Vector3(0, SpawnDepth * share, 0);
            left -= share;
        }
    }
}
