namespace Ostrevalde.Game.Troops;

/// <summary>So many of one kind, to be looked at.</summary>
public sealed class UnitCount : View
{
    Picture icon;
    LocalizedLabel nameLabel, count;

    protected override Component Build(Layout ui) =>
        ui.Card([icon = ui.Icon(size: 48), ui.Column([nameLabel = ui.Small(), count = ui.Value()], gap: 0).Grow()]);

    public void Show(UnitStack stack)
    {
        icon.Sprite = ResourceHandler.Instance.GetUnitIcon(UnitManager.Instance.GetUnitContent(stack.id));
        LocalizationHandler.SetUnitNameId(nameLabel, stack.id);
        count.RefreshExplicit($"{stack.quantity:N0}");
    }
}
