namespace Ostrevalde.Game.Troops;

/// <summary>One kind of unit: how many the player has, or that nobody has learned yet to make it.</summary>
public sealed class UnitCard : View
{
    /// <summary>Long names take two lines, so that all cards of a tier stand beside each other.</summary>
    const float NameWidth = 96;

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
        unitId = unit.Id;
        pressed = choose;
        var isUnlocked = UnitManager.Instance.IsUnitUnlocked(unit.Id);
        icon.Sprite = ResourceHandler.Instance.GetUnitIcon(unit);
        icon.IsGrey = !isUnlocked;
        locked.IsActive = !isUnlocked;
        LocalizationHandler.SetUnitNameId(nameLabel, unit.Id);
        nameLabel.Rect.OwnWidth = Math.Max(NameWidth, nameLabel.MeasureWidth().Least);
        var owned = UnitManager.Instance.GetUnitQuantity(unit.Id);
        count.RefreshExplicit(isUnlocked || owned > 0 ? $"{owned:N0}" : "");
    }

    void ActionChoose() => pressed!(unitId);
}
