namespace Ostrevalde.Game.Troops;

partial class BuildingInfirmaryWindow
{
    UnitCare care;

    protected override Frame Build(Layout ui) =>
        ui.Frame(FrameSize.LargeRight, "text_building_name_infirmary",
            [care = ui.Make(MakeCare()).Grow()]);
}
