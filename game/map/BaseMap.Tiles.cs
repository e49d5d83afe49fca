namespace Ostrevalde.Game.Map;

public abstract partial class BaseMap
{
    const float SmallestZoomChange = 0.00001f;

    /// <summary>The reference zoom for revealing, and the one at the last time.</summary>
    protected float zoomMultiplier = 1, oldMultiplier = 1;

    /// <summary>How many cells are revealed to each side at the reference zoom.</summary>
    protected Vector2 loadedBounds;
    protected IntVector2 centeredOrigin = new();
    protected IntVector2 startingOrigin = new(1, 1);

    /// <summary>None outside of the map, and for a press that missed the ground.</summary>
    public BaseMapTile? GetTileSingle(IntVector2? target) => target is null ? null : grid?.Get(target);

    /// <summary>The cell's tile if it has a view; none otherwise.</summary>
    public IEnumerable<BaseMapTile?> GetTilesSingle(IntVector2 coord)
    {
        yield return grid?.SoftGet(coord);
    }

    /// <summary>Those tiles of a rectangle that have a view.</summary>
    public IEnumerable<BaseMapTile> GetTilesRectangle(IntBounds bounds) => Tiles(bounds, grid!.SoftGet);

    /// <summary>Makes the views of all tiles around a cell whose steps to it are not too many.</summary>
    public IEnumerable<BaseMapTile> GetTilesDiamond(IntBounds bounds)
    {
        var middle = bounds.origin;
        var half = bounds.size;
        var steps = (half.x + half.y) / 2;
        for (var x = middle.x - half.x; x < middle.x + half.x; x++)
            for (var y = middle.y - half.y; y < middle.y + half.y; y++)
                if (Math.Abs(middle.x - x) + Math.Abs(middle.y - y) <= steps && grid!.Get(x, y) is { } tile)
                    yield return tile;
    }

    /// <summary>Makes sure that there are tiles around the middle of the view.</summary>
    public void Reveal(IntVector2 newOrigin)
    {
        var zoom = mapCamera.Zoom;
        var before = oldMultiplier;
        oldMultiplier = zoom;
        if (newOrigin == centeredOrigin && Math.Abs(zoom - before) / zoomMultiplier <= SmallestZoomChange) return;
        var half = loadedBounds * (zoom / zoomMultiplier);
        foreach (var _ in GetTilesDiamond(new(newOrigin, new((int)MathF.Ceiling(half.X), (int)MathF.Ceiling(half.Y))))) { }
        centeredOrigin = newOrigin;
        MapCenterMovedEvent.Invoke(newOrigin);
    }

    protected static IEnumerable<BaseMapTile> Tiles(IntBounds bounds, Func<int, int, BaseMapTile?> get)
    {
        for (var x = bounds.origin.x; x < bounds.origin.x + bounds.size.x; x++)
            for (var y = bounds.origin.y; y < bounds.origin.y + bounds.size.y; y++)
                if (get(x, y) is { } tile) yield return tile;
    }

    BaseMapTile CreateTile(int i, int j)
    {
        var thing = new SceneObject("Tile") { IsActive = false };
        tileParent.Place(thing);
        var tile = thing.Add(MakeTile());
        ReplaceTile(tile, i, j);
        tile.IsActive = true;
        return tile;
    }

    // An object vanishes as soon as one of its tiles is needed elsewhere.
    void ReplaceTile(BaseMapTile tile, int i, int j)
    {
        tile.Init(this, i, j);
        if (tile.staticObject is { } standing) RemoveFrom(standing);
        tile.Transform.LocalPosition = GetLocalPosition(i, j);
    }

    void RemoveFrom(BaseMapObjectStatic standing)
    {
        BaseMapTile[] covered = [.. standing.tiles ?? []];
        standing.SetTileLinkClear();
        standing.ClearModel();
        FreeStaticObject(standing);
        staticObjectList.RemoveAll(other => other.instanceId == standing.instanceId);
        foreach (var former in covered)
            if (former.IsAlive()) former.ResetStyle();
    }
}
