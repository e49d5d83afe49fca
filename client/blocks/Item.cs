namespace Ostrevalde.Client;

/// <summary>A thing in its slot, with how many there are.</summary>
public sealed class Item : View
{
    Panel slot;
    Picture picture;
    LocalizedLabel amount;

    protected override Component Build(Layout ui) => slot = ui.Slot([picture = ui.Icon(size: 48), amount = ui.Count()]);

    public void Show(Sprite? sprite, string quantity = "", Rarity rarity = Rarity.Common)
    {
        slot.Piece = Kit.Slot(rarity);
        picture.Sprite = sprite;
        amount.RefreshExplicit(quantity);
    }
}

/// <summary>An item to use: one, many, or bought when there is none.</summary>
public sealed class ItemRow : View
{
    Item item;
    LocalizedLabel title, text;
    ActionButton useButton, useManyButton, buyButton;

    public Action? Use { get; set; }
    public Action? UseMany { get; set; }
    public Action? Buy { get; set; }

    protected override Component Build(Layout ui) => ui.Card(
    [
        item = ui.Item(),
        ui.Column([title = ui.Strong(), text = ui.Small()], gap: 0).Grow(),
        useManyButton = ui.Button(Blue, "text_button_use_many", () => UseMany?.Invoke(), name: "UseMany"),
        useButton = ui.Button(Green, "text_button_use", () => Use?.Invoke(), name: "Use"),
        buyButton = ui.Price("text_button_buy", () => Buy?.Invoke(), "Buy"),
    ]);

    /// <param name="price">None: this item cannot be bought.</param>
    public void Show(Sprite? sprite, string name, string description, long owned, long? price, Rarity rarity = Rarity.Common)
    {
        item.Show(sprite, owned.ToString("N0"), rarity);
        title.RefreshExplicit(name);
        text.RefreshExplicit(description);
        buyButton.Label.RefreshParams($"{price:N0}");
        (useButton.IsActive, useManyButton.IsActive, buyButton.IsActive) = (owned > 0, owned > 1, owned == 0 && price is not null);
    }
}

public sealed partial class Layout
{
    public Item Item() => Make(new Item());

    /// <summary>A square for a thing that the player owns.</summary>
    public Panel Slot(ReadOnlySpan<Component> parts, float size = Grid.Slot) =>
        Face("Slot", Kit.SlotEmpty, Ground.Stone, new Layers(), parts).AtLeast(size, size).Object.Get<Panel>()!;

    /// <summary>A number in the lower right corner of a slot.</summary>
    public LocalizedLabel Count() => Text(Type.SmallStrong, "", Tone.Plain, Align.Right).Pinned(Pin.At(1, 1, 5));
}
