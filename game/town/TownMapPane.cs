namespace Ostrevalde.Game.Town;

/// <summary>The player's town, below everything else. Here buildings are placed and moved.</summary>
public class TownMapPane : BaseMapWindow, ITownScreen
{
    public enum GhostTaskType { Build, Move }

    static readonly Vector2 besideWindows = new(0.35f, 0.4f);

    public TownMap controller { get; private set; } = null!;
    public GhostTaskType ghostedTask { get; private set; }
    public TownMapBuilding? ghostedBuilding { get; private set; }
    public bool IsGhostPlacementValid => ghostedBuilding?.IsPlacementValid() == true;

    TownMapBuilding? ITownScreen.GhostedBuilding => ghostedBuilding;
    bool ITownScreen.IsGhostMoved => ghostedTask == GhostTaskType.Move;

    static BuildingManager Town => BuildingManager.Instance;

    protected override Component Build(Layout ui) => ui.Space();

    protected override void OnCreated()
    {
        controller = new TownMap(this);
        World.Root.Place(new SceneObject("TownMap") { IsActive = false }).Add(controller);
    }

    protected override void OnDestroyed() => controller.Object.Destroy();

    public override void OnOpen()
    {
        base.OnOpen();
        controller.IsActive = true;
        controller.OnOpen();
        BaseMap.MapChangedEvent += MapChanged;
        controller.RefreshObjects();
        if (Town.TownStatusDirty) Town.LoadTownStatus();
        SoundHandler.Instance.PlayBackground("background_town", SoundHandler.MusicFadeoutType.LINEAR);
    }

    public override void OnClose()
    {
        base.OnClose();
        ClearBuildingGhost();
        controller.OnClose();
        BaseMap.MapChangedEvent -= MapChanged;
        controller.IsActive = false;
    }

    protected override void TileSelected()
    {
        if (ghostedBuilding is not null && ghostedTask == GhostTaskType.Move) ClearBuildingGhost();
    }

    protected override void TileDeselected() { }
    protected override void OutOfBoundsTilePressed() { }
    protected override void MapChanged() { }

    /// <summary>Brings a cell to where no window of a building covers it.</summary>
    public void InitSmoothCameraMove(IntVector2 target) => controller.InitSmoothCameraMove(target, besideWindows);
    public virtual void ActionGarrison() { }

    public void ActionBeginConstruction(string buildingId)
    {
        if (!Town.CanConstructBuilding(buildingId) || Town.GetBuildingContent(buildingId, 1) is not { } content) return;
        SpawnGhost(GhostTaskType.Build, content, null);
        MoveBuildingGhost(controller.GetCenterGridCoords() ?? new());
    }

    public void ActionBuildingHold(string instanceId)
    {
        if (!Town.CanMoveBuilding(instanceId) || Town.GetBuilding(instanceId) is not { } building || Town.GetBuildingContent(building.id, building.level) is not { } content) return;
        SpawnGhost(GhostTaskType.Move, content, instanceId);
        MoveBuildingGhost(new(building.x, building.y));
    }

    public void ActionGhostDragged(IntVector2 targetPos)
    {
        if (ghostedBuilding is not null) MoveBuildingGhost(targetPos);
    }

    public virtual void ActionAcceptBuildingGhost()
    {
        if (ghostedBuilding is not { } ghost || !ghost.IsPlacementValid()) return;
        var place = ghost.bounds.origin;
        if (ghostedTask == GhostTaskType.Move) Town.MoveBuilding(ghost.instanceId!, place);
        else Town.ConstructBuilding(ghost.id!, place.x, place.y, ghost.rotation);
        ClearBuildingGhost();
        controller.RefreshObjects();
    }

    public void ActionCancelBuildingGhost() => ClearBuildingGhost();
    public void ActionRotateBuildingGhost() => ghostedBuilding?.SetRotation((ghostedBuilding.rotation + 1) % 4);

    public void ClearBuildingGhost()
    {
        if (ghostedBuilding is not { } ghost) return;
        ghostedBuilding = null;
        ghost.SetTileStyleReset();
        ghost.ClearModel();
        ghost.Object.Destroy();
        MapChanged();
    }

    /// <summary>As near to the cell as the whole building fits.</summary>
    public void MoveBuildingGhost(IntVector2 destination)
    {
        var (ghost, room) = (ghostedBuilding!, controller.Size - ghostedBuilding!.bounds.size);
        ghost.SetTileStyleReset();
        controller.MoveObjectTo(ghost, new(Math.Clamp(destination.x, 0, Math.Max(0, room.x)), Math.Clamp(destination.y, 0, Math.Max(0, room.y))));
        ghost.SetTileStylePlaceable(ghost.IsPlacementValid());
    }

    void SpawnGhost(GhostTaskType task, BuildingContent content, string? instanceId)
    {
        ClearBuildingGhost();
        (ghostedTask, ghostedBuilding) = (task, controller.SpawnGhost(content, instanceId));
    }
}
