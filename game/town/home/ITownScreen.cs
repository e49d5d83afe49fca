using Ostrevalde.Game.Map;

namespace Ostrevalde.Game.Town.Home;

/// <summary>What becomes of the gestures that the town's map recognises.</summary>
public interface ITownScreen
{
    /// <summary>The building that looks for a place, if there is one.</summary>
    TownMapBuilding? GhostedBuilding { get; }

    /// <summary>It stands somewhere already and is only moved: releasing it decides.</summary>
    bool IsGhostMoved { get; }

    void SelectTile(BaseMapTile? tile);

    /// <summary>All buildings were drawn anew.</summary>
    void ObjectsReplaced();

    /// <summary>A movable building was held long enough. The screen makes its ghost.</summary>
    void ActionBuildingHold(string instanceId);
    void ActionGhostDragged(IntVector2 targetPos);
    void ActionAcceptBuildingGhost();
    void ClearBuildingGhost();
    void ActionGarrison();
}
