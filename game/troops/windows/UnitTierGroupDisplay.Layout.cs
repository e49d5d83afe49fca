namespace Ostrevalde.Game.Troops;

/// <summary>All units of a tier, side by side.</summary>
public sealed class UnitTierGroupDisplay : View
{
    LocalizedLabel tierLabel;
    Rows<UnitCard> units;

    protected override Component Build(Layout ui) =>
        ui.Column([tierLabel = ui.Heading("text_unit_tier"), units = ui.GridRows<UnitCard>()]);

    public void Show(int tier, UnitContent[] kinds, Action<UnitCard, UnitContent> fill)
    {
        tierLabel.RefreshParams($"{tier}");
        units.Show(kinds, unit => unit.Id, fill);
    }
}
