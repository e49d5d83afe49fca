using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

// A touch is a tap, a hold that lifts a building, a drag of the map, or a drag of a ghost.
public sealed partial class TownMap
{
    const float HoldSeconds = 0.5f, HoldSpeed = 2, holdTolerance = 40;

    // Parts of the screen from its middle, and pixels a second.
    const float radiusPadding = 0.15f, nearScrollSpeed = 150, edgeScrollSpeed = 1000;

    BaseMapTile? clickedTile;
    StepTask? holdTask;
    UpgradeableModel? holdObject;
    Vector3 holdObjectPos;
    SKPoint holdPos;
    Vector2 edgePan;

    /// <summary>The player moves the map or a building.</summary>
    public bool IsDragged => draggingActive;

    protected override void ActionTouchDown(IntVector2? tilePos)
    {
        clickedTile = FindPressed(tilePos);
        lastTouchPos = PointerPosition;
        edgePan = Vector2.Zero;
        if (!enableMove) return;
        if (handler.GhostedBuilding is { } ghost)
        {
            draggingActive = true;
            ghostingActive = clickedTile is not null && ghost.ContainsTile(clickedTile);
        }
        else if (clickedTile?.staticObject is { instanceId: { } instanceId, model: { } model }
            && Town.CanMoveBuilding(instanceId)) BeginHold(instanceId, model);
    }

    protected override void ActionDragged(IntVector2? tilePos)
    {
        if (!enableMove) return;
        if (holdTask is not null && SKPoint.Distance(PointerPosition, holdPos) > holdTolerance)
        {
            EndHold();
            draggingActive = true;
            ghostingActive = false;
        }
        if (ghostingActive)
        {
            if (GetGridCoordsAtScreenPoint(PointerPosition) is { } target) handler.ActionGhostDragged(target);
            edgePan = GetEdgePan();
            return;
        }
        draggingActive = true;
        ActionDraggedCamera();
    }

    protected override void ActionTouchUp(IntVector2? tilePos)
    {
        if (!draggingActive) SoundHandler.Instance.PlayOnce("button_click");
        if (ghostingActive && handler is { IsGhostMoved: true, GhostedBuilding: { } ghost })
        {
            if (ghost.IsPlacementValid()) handler.ActionAcceptBuildingGhost();
            else handler.ClearBuildingGhost();
        }
        var tile = FindPressed(tilePos);
        if (!draggingActive && tile == clickedTile) handler.SelectTile(tile);
        EndTouch();
        lastTouchPos = PointerPosition;
    }

    public override void CancelTouch()
    {
        if (ghostingActive && handler.IsGhostMoved) handler.ClearBuildingGhost();
        EndTouch();
    }

    void EndTouch()
    {
        draggingActive = false;
        ghostingActive = false;
        clickedTile = null;
        edgePan = Vector2.Zero;
        EndHold();
    }

    void BeginHold(string instanceId, UpgradeableModel model)
    {
        holdObject = model;
        holdObjectPos = model.Transform.Position;
        holdPos = lastTouchPos;
        holdTask = Run(Hold(instanceId));
    }

    void EndHold()
    {
        if (holdTask is null) return;
        holdTask.Stop();
        PutDown();
    }

    void PutDown()
    {
        if (holdObject.IsAlive()) holdObject.Transform.Position = holdObjectPos;
        holdTask = null;
        holdObject = null;
    }

    IEnumerator<Wait> Hold(string instanceId)
    {
        for (var held = 0f; held < HoldSeconds; held += World.Game.Elapsed)
        {
            yield return Wait.Frame;
            holdObject!.Transform.Position += new Vector3(0, HoldSpeed * World.Game.Elapsed, 0);
        }
        handler.ActionBuildingHold(instanceId);
        PutDown();
        draggingActive = true;
        ghostingActive = true;
    }

    // The nearer to the edge, the faster; the view scrolls to the side where the pointer is.
    Vector2 GetEdgePan()
    {
        var way = ScreenToViewportPosition(PointerPosition) - new Vector2(0.5f);
        var distance = way.Length();
        return distance < radiusPadding
            ? Vector2.Zero : -way / distance * (nearScrollSpeed + (distance - radiusPadding) * edgeScrollSpeed);
    }

    void PanAtEdge()
    {
        if (edgePan == Vector2.Zero) return;
        mapCamera.MoveCamera(edgePan * World.Game.Elapsed);
        ActionDragged(GetGridCoordsAtScreenPoint(lastTouchPos));
    }
}
