namespace Ostrevalde.Game.Troops;

/// <summary>Beds, soup, and a doctor who means well.</summary>
public partial class BuildingInfirmaryWindow : Window
{
    public override void SetData(IData? data)
    {
        care.ParentWindow = this;
        care.SetData();
    }

    public override void Refresh() => care.Refresh();

    protected virtual UnitCare MakeCare() => new(UnitType.Troop);
}
