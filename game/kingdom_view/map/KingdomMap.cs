using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.KingdomView;

/// <summary>One kingdom as it is seen from above: its land, what stands there, and who marches across it.</summary>
public sealed partial class KingdomMap(KingdomMapPane? handler = null) : BaseMap, ILateStepped
{
    const float FirstZoom = 45, DetailedZoom = 38;

    /// <summary>Metres that are kept free around a castle, and around anything else.</summary>
    const float CastleRoom = 14.5f, Room = 10.5f;

    readonly Dictionary<string, KingdomMapObjectExpedition> expeditionDictionary = [];
    Landscape landscape;
    (Vector3, float) seen;
    bool isDetailed, isLandWhole;

    /// <summary>Where the camera begins instead of over the own castle.</summary>
    public IntVector2? overridenDefaultMapPosition { get; set; }

    static KingdomMapManager Map => KingdomMapManager.Instance;

    protected override BufferGrid<BaseMapTile> GetGrid() => new LimitedBufferGrid<BaseMapTile>();
    protected override IntVector2 GetMapSize() => new(SearchGroup.GetMapSize(), SearchGroup.GetMapSize());
    public override IntVector2 GetDefaultMapPosition() => overridenDefaultMapPosition ?? Map.GetMapDefaultPosition();
    protected override BaseMapTile MakeTile() => new KingdomMapTile();
    protected override BaseMapObjectStatic MakeStaticObject() => new KingdomMapObject();
    protected override BaseGround MakeGround() => new KingdomMapGround(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        landscape = Object.Place("Landscape").Add(new Landscape());
        mapCamera.Camera.Size = FirstZoom;
        mapCamera.zoomLimits = (30, 60);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Follow(SearchGroup.KingdomMapTileSearchedEvent, TileSearched);
        Follow(BookmarksWindow.KingdomMapTileSearchedEvent, TileSearched);
        mapCamera.Zoom = FirstZoom;
    }

    public override void RefreshObjects()
    {
        base.RefreshObjects();
        handler?.RefreshMapContent();
    }

    public override void GenerateNewMap()
    {
        base.GenerateNewMap();
        centeredOrigin = new();
        loadedBounds = new(8, 8);
        zoomMultiplier = FirstZoom;
        oldMultiplier = FirstZoom;
    }

    /// <summary>Wherever the camera has gone in this frame, there is land.</summary>
    void ILateStepped.LateStep()
    {
        if (grid is not null) LookAround();
    }

    /// <summary>Shows these fields and no others. What stays keeps its model.</summary>
    public void SpawnLocations(IReadOnlyList<KingdomMapLocation> locations)
    {
        var byId = locations.ToDictionary(location => location.instanceId);
        var ids = new CollectionDiffer<string>(staticObjectList.Select(thing => thing.instanceId!), byId.Keys);
        ClearStaticObjects(ids.listA);
        foreach (var thing in staticObjectList.OfType<KingdomMapObject>())
            thing.Init(modelParent, byId[thing.instanceId!], GetTileScale());
        foreach (var location in locations)
            if (ids.listB.Contains(location.instanceId)) Spawn(location);
        landscape.MakeRoom(locations.ToDictionary(location => (location.coord.x, location.coord.y),
            location => location.type == KingdomMapLocationType.Castle ? CastleRoom : Room));
    }

    /// <summary>Shows those fields whose tiles have come into view since the last time.</summary>
    public void SpawnRevealed(IReadOnlyList<KingdomMapLocation> locations)
    {
        foreach (var location in locations)
            if (grid?.SoftGet(location.coord) is { staticObject: null }) Spawn(location);
    }

    void Spawn(KingdomMapLocation location)
    {
        if (SpawnStaticObject(new(location.coord, new(1, 1))) is not KingdomMapObject thing) return;
        thing.IsDetailed = isDetailed;
        thing.Init(modelParent, location, GetTileScale());
    }

    /// <summary>Shows these marches and no others.</summary>
    public void SpawnExpeditions(IReadOnlyList<Expedition> expeditions)
    {
        var ids = new CollectionDiffer<string>(expeditionDictionary.Keys, expeditions.Select(march => march.instanceId));
        ClearDynamicObjects(ids.listA);
        foreach (var id in ids.listA) expeditionDictionary.Remove(id);
        foreach (var march in expeditions)
        {
            var thing = expeditionDictionary.GetValueOrDefault(march.instanceId) ?? Take(march.instanceId);
            thing.Init(march, GetLocalPosition(march.origin), GetLocalPosition(march.target), TowardsViewer,
                RaceAt(march.origin));
            thing.IsActive = true;
        }
    }

    public override void ClearDynamicObjects()
    {
        base.ClearDynamicObjects();
        expeditionDictionary.Clear();
    }

    Vector3 TowardsViewer => Vector3.Transform(-mapCamera.Camera.Forward, Quaternion.Inverse(Transform.Rotation));

    Race RaceAt(IntVector2 castle) =>
        Enum.TryParse<Race>((GetTilesSingle(castle).First()?.staticObject as KingdomMapObject)?.location?.playerRace,
            ignoreCase: true, out var race) ? race : Race.Human;

    KingdomMapObjectExpedition Take(string id)
    {
        if (!dynamicPool.TryPop(out var free))
            free = dynamicObjectParent.Place(new SceneObject("Expedition") { IsActive = false })
                .Add(new KingdomMapObjectExpedition());
        dynamicObjectList.Add(free);
        var march = expeditionDictionary[id] = (KingdomMapObjectExpedition)free;
        march.IsDetailed = isDetailed;
        return march;
    }

    void TileSearched(int k, int x, int y)
    {
        handler?.TryKingdomSwap(k);
        MoveCameraTo(new IntVector2(x, y));
    }

    // Only after the camera has moved, and until land lies ready on all sides.
    void LookAround()
    {
        var now = (mapCamera.Transform.Position, mapCamera.Zoom);
        if (now == seen && isLandWhole) return;
        seen = now;
        var middle = GetCenterGridPosition();
        RevealAround(middle);
        isLandWhole = landscape.Show(middle * GetTileScale(),
            new(mapCamera.Zoom * mapCamera.Camera.Aspect, mapCamera.Zoom / -mapCamera.Camera.Forward.Y));
        if (isDetailed != mapCamera.Zoom < DetailedZoom) ShowDetails(!isDetailed);
    }

    void RevealAround(Vector2 middle)
    {
        var (x, y) = ((int)Math.Clamp(MathF.Round(middle.X), 0, Size.x - 1),
            (int)Math.Clamp(MathF.Round(middle.Y), 0, Size.y - 1));
        if ((x, y) != (centeredOrigin.x, centeredOrigin.y) || mapCamera.Zoom != oldMultiplier) Reveal(new(x, y));
    }

    void ShowDetails(bool isNear)
    {
        isDetailed = isNear;
        foreach (var thing in staticObjectList) ((KingdomMapObject)thing).IsDetailed = isNear;
        foreach (var march in expeditionDictionary.Values) march.IsDetailed = isNear;
    }
}
