using Ostrevalde.Game.Map;
using Ostrevalde.Game.Town;
using static Ostrevalde.Rules.Wire.GameConstants.Tutorial;

namespace Ostrevalde.Game.Tutorial;

/// <summary>The town of the story. It holds still and shows what is being talked about.</summary>
public sealed class TownMapTutorialPane : TownMapPane
{
    const float LightSize = 180, HeightShare = 0.9f;

    static readonly Vector2 middle = new(0.5f);

    protected override void OnCreated()
    {
        base.OnCreated();
        controller.enableMove = controller.mapCamera.canZoom = false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        var isBuilding = TutorialManager.Instance.State < TutorialSteps.Scout;
        controller.InitSmoothCameraMove(isBuilding ? BarracksCoords : InfirmaryCoords, middle);
    }

    /// <summary>The building is there as soon as the player wants it, and always in the same place.</summary>
    public override void ActionAcceptBuildingGhost()
    {
        TutorialManager.Instance.StartBuilding();
        ClearBuildingGhost();
        controller.RefreshObjects();
    }

    public SKRect? GetPlace(string id) =>
        controller.FindObject(id) is { } building ? Around(controller.GetScreenPosition(building)) : null;

    /// <summary>A building stands on its nearest corner and rises above that.</summary>
    internal static SKRect Around(SKPoint corner) =>
        SKRect.Create(corner.X - LightSize / 2, corner.Y - LightSize * HeightShare, LightSize, LightSize);

    /// <summary>Only the light selects: a quick press beside a moving button would open something else.</summary>
    public override void SelectTile(BaseMapTile? tile) { }

    public void Select(string id) => base.SelectTile(controller.FindObject(id)?.tiles?.First());
}
