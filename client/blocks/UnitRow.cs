namespace Ostrevalde.Client;

/// <summary>So many of a kind: troops for a march, wounded to heal, traps to repair.</summary>
public sealed class UnitRow : View
{
    Action<long>? changed;
    Item unit;
    LocalizedLabel nameLabel;
    QuantityPicker amount;

    public long Value => amount.Value;

    protected override Component Build(Layout ui) => ui.Card(
    [
        unit = ui.Item(),
        ui.Column([nameLabel = ui.Strong(), amount = ui.AmountLine(ActionChanged)], gap: 0).Grow(),
    ], gap: Grid.Gap);

    public void Show(Sprite? sprite, string name, long chosen, long owned, Action<long> choose)
    {
        changed = choose;
        unit.Show(sprite, owned);
        nameLabel.RefreshExplicit(name);
        amount.SetValues(chosen, 0, owned);
    }

    void ActionChanged(long value) => changed?.Invoke(value);
}
