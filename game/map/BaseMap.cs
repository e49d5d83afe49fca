namespace Ostrevalde.Game.Map;

/// <summary>A map of tiles that is dragged, flicked and zoomed. A derived map says how
/// large it is, what stands on it, and what a tap does.</summary>
public abstract partial class BaseMap : Component, IStepped
{
    // Seen from this height and pitch, the ground follows the pointer exactly in both directions.
    const float CameraHeight = 194.67f, CameraPitch = 0.848062f, CameraSpeed = 1 / 270f;
    const float BorderReach = 70;

    /// <summary>Views that a limited grid asks for.</summary>
    const int TileBudget = 5000;

    protected BufferGrid<BaseMapTile>? grid;
    BaseGround ground = null!;
    protected SceneObject tileParent = null!, modelParent = null!, staticPoolParent = null!, dynamicObjectParent = null!;

    /// <summary>The camera moved, or an object was moved.</summary>
    public static readonly Event MapChangedEvent = new();

    /// <summary>Another cell came to the middle of the view, or the zoom changed.</summary>
    public static readonly Event<IntVector2> MapCenterMovedEvent = new();

    public AngledCameraHandler mapCamera { get; private set; } = null!;
    public IntVector2 Size { get; private set; } = new();
    public bool IsGenerated => grid is not null && Size == GetMapSize();

    /// <summary>A new and empty grid for the tiles.</summary>
    protected abstract BufferGrid<BaseMapTile> GetGrid();
    protected abstract IntVector2 GetMapSize();

    /// <summary>The templates: a component for a new object each time.</summary>
    protected abstract BaseMapTile MakeTile();
    protected abstract BaseMapObjectStatic MakeStaticObject();
    protected virtual BaseGround MakeGround() => new(this);

    /// <summary>The side of a tile, in metres.</summary>
    public virtual float GetTileScale() => 20;
    public virtual IntVector2 GetDefaultMapPosition() => new(0, 0);

    protected override void OnCreated()
    {
        // The grid's corner (0, 0) is the lowest point of the diamond that the player sees.
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 4);
        tileParent = Object.Place("Tiles");
        modelParent = Object.Place("Models");
        dynamicObjectParent = Object.Place("Moving");
        staticPoolParent = Object.Place("Pool");
        staticPoolParent.IsActive = false;
        ground = Object.Place("Ground").Add(MakeGround());
        mapCamera = MakeCamera();
    }

    AngledCameraHandler MakeCamera()
    {
        var camera = Object.Place("Camera").Add(new Camera());
        camera.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, CameraPitch);
        camera.Transform.Position = new Vector3(0, CameraHeight, BorderReach) + magicCameraMoveOffset;
        return camera.Object.Add(
            new AngledCameraHandler { speedScale = CameraSpeed, pinchZoomScale = 0.15f, scrollZoomScale = 6 });
    }

    public virtual void OnOpen()
    {
        Follow(AngledCameraHandler.CameraMovementEvent, CameraMovement);
        World.Stage.Behind = ground.Object;
        mapCamera.ResetCameraPosition();
        if (Size.x <= 0) return;
        InitCameraBounds();
        RestartCameraPosition();
    }

    public virtual void OnClose()
    {
        if (World.Stage.Behind == ground.Object) World.Stage.Behind = null;
        ClearDynamicObjects();
        ClearStaticObjects();
    }

    public void MapObjectsChanged() => RefreshObjects();

    public virtual void RefreshObjects()
    {
        if (Size != GetMapSize()) GenerateNewMap();
    }

    public virtual void GenerateNewMap()
    {
        ClearStaticObjects();
        tileParent.Transform.DestroyAllChildren();
        Size = GetMapSize();
        grid = GetGrid();
        grid.Init(Size.x, Size.y, TileBudget, CreateTile, ReplaceTile);
        InitCameraBounds();
        RestartCameraPosition();
    }

    public void SendChangedEvent() => MapChangedEvent.Invoke();
    public void CameraMovement() => MapChangedEvent.Invoke();
}
