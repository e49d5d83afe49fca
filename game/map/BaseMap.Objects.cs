namespace Ostrevalde.Game.Map;

public abstract partial class BaseMap
{
    protected readonly List<BaseMapObjectStatic> staticObjectList = [];
    protected readonly List<BaseMapObjectDynamic> dynamicObjectList = [];
    protected readonly Stack<BaseMapObjectStatic> staticPool = [];
    protected readonly Stack<BaseMapObjectDynamic> dynamicPool = [];
    int spawnedStaticObjectCount, usedStaticObjectCount;

    /// <summary>The first object of this kind, or the one with this instance id.</summary>
    public BaseMapObjectStatic? FindObject(string id) =>
        staticObjectList.Find(thing => thing.id == id || thing.instanceId == id);

    /// <summary>An object on a rectangle of tiles; none where the grid has no
    /// view. Whoever asks gives it its model.</summary>
    public BaseMapObjectStatic? SpawnStaticObject(IntBounds bounds)
    {
        if (grid?.IsBuffered(bounds.origin) != true) return null;
        var tile = grid.SoftGet(bounds.origin);
        var mapObject = TakeStaticObject(tile?.Object ?? Object, countsAsSpawned: true);
        mapObject.Transform.LocalPosition = tile is null ? GetLocalPosition(bounds.origin) : Vector3.Zero;
        usedStaticObjectCount++;
        staticObjectList.Add(mapObject);
        mapObject.SetPosition(bounds.origin);
        mapObject.SetTiles([.. GetTilesRectangle(bounds)]);
        mapObject.SetTileLinkNormal();
        mapObject.IsActive = true;
        return mapObject;
    }

    /// <summary>An object that no tile knows of, so that it never stands in the way. Its owner destroys it.</summary>
    public BaseMapObjectStatic? SpawnStaticObjectGhost(IntVector2 coord)
    {
        if (grid?.IsBuffered(coord) != true) return null;
        var ghost = TakeStaticObject(Object, countsAsSpawned: false);
        ghost.SetPosition(coord);
        ghost.SetWorldPosition(GetWorldPosition(coord));
        ghost.SetTiles(GetTilesSingle(coord).OfType<BaseMapTile>());
        ghost.IsActive = true;
        return ghost;
    }

    public void MoveObjectTo(BaseMapObjectStatic building, IntVector2 destination)
    {
        building.SetPosition(destination);
        building.SetTiles(GetTilesRectangle(building.bounds));
        building.SetWorldPosition(GetWorldPosition(destination));
        SendChangedEvent();
    }

    public void FreeStaticObject(BaseMapObjectStatic mapObject)
    {
        staticPool.Push(mapObject);
        staticPoolParent.Place(mapObject.Object);
        usedStaticObjectCount--;
    }

    public void ClearStaticObjects() => ClearStaticObjects(_ => true);
    public void ClearStaticObjects(IEnumerable<string> ids) => ClearStaticObjects(ids.ToHashSet().Contains!);

    public virtual void ClearDynamicObjects() => ClearDynamicObjects(_ => true);
    public void ClearDynamicObjects(IEnumerable<string> ids) => ClearDynamicObjects(ids.ToHashSet().Contains!);

    public string GetPoolDebugString() =>
        $"{usedStaticObjectCount} + ({staticPool.Count}/{staticPoolParent.Children.Length}) = "
        + $"{usedStaticObjectCount + staticPool.Count} vs {spawnedStaticObjectCount}";

    void ClearStaticObjects(Predicate<string?> isWanted)
    {
        foreach (var mapObject in staticObjectList)
        {
            if (!isWanted(mapObject.instanceId)) continue;
            mapObject.SetTileLinkClear();
            mapObject.ClearModel();
            FreeStaticObject(mapObject);
        }
        staticObjectList.RemoveAll(mapObject => isWanted(mapObject.instanceId));
        foreach (var tile in grid?.GetBufferedElements() ?? []) tile.ResetStyle();
    }

    void ClearDynamicObjects(Predicate<string?> isWanted)
    {
        foreach (var mapObject in dynamicObjectList)
        {
            if (!isWanted(mapObject.id)) continue;
            dynamicPool.Push(mapObject);
            mapObject.Cleanup();
            mapObject.IsActive = false;
        }
        dynamicObjectList.RemoveAll(mapObject => isWanted(mapObject.id));
    }

    BaseMapObjectStatic TakeStaticObject(SceneObject parent, bool countsAsSpawned)
    {
        if (staticPool.TryPop(out var free))
        {
            parent.Place(free.Object);
            return free;
        }
        if (countsAsSpawned) spawnedStaticObjectCount++;
        return parent.Place(new SceneObject("MapObject") { IsActive = false }).Add(MakeStaticObject());
    }
}
