namespace Ostrevalde.Game.Town;

/// <summary>The buttons below a new building that looks for its place.</summary>
public sealed partial class ButtonGroupAccept : Window
{
    static TownMapPane Handler => (TownMapPane)Windows.GetReferencedWindow(Type.TownMap);

    /// <summary>However it is closed, the ghost goes with it.</summary>
    public override void OnClose()
    {
        base.OnClose();
        ActionCancelBuildingGhost();
    }

    public void MoveTo(SKPoint place) => buttons.MoveTo(place);

    static void ActionAcceptBuildingGhost() => Handler.ActionAcceptBuildingGhost();
    static void ActionRotateBuildingGhost() => Handler.ActionRotateBuildingGhost();
    static void ActionCancelBuildingGhost() => Handler.ActionCancelBuildingGhost();
}
