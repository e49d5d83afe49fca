namespace Ostrevalde.Game.Troops;

/// <summary>One kind of unit: how many the player has, or that nobody has learned yet to make it.</summary>
public sealed class UnitCard : View
{
    Action<string>? pressed;
    string unitId = "";
    Picture icon, locked;
    LocalizedLabel nameLabel, count;

    protected override Component Build(Layout ui) => ui.TallCard(
    [
        icon = ui.Icon(size: 72),
        nameLabel = ui.SmallStrong(align: Align.Centre).Grow(),
        ui.Row([ui.Space(), locked = ui.Icon("lock", 20, Tone.Quiet), count = ui.Value(), ui.Space()], Grid.Half),
    ], ActionChoose);

    public void Show(UnitContent unit, Action<string> choose)
    {
        (unitId, pressed) = (unit.Id, choose);
        var isUnlocked = UnitManager.Instance.IsUnitUnlocked(unit.Id);
        icon.Sprite = ResourceHandler.Instance.GetUnitIcon(unit);
        icon.IsGrey = !isUnlocked;
        locked.IsActive = !isUnlocked;
        LocalizationHandler.SetUnitNameId(nameLabel, unit.Id);
        count.RefreshExplicit($"{UnitManager.Instance.GetUnitQuantity(unit.Id):N0}");
    }

    void ActionChoose() => pressed!(unitId);
}
