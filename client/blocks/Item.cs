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

    /// <summary>Seven digits are wider than the slot.</summary>
    public void Show(Sprite? sprite, long quantity) =>
        Show(sprite, quantity < 1_000_000 ? $"{quantity:N0}" : GameFormatHelper.FormatLargeQuantity(quantity));

    /// <summary>With its number only where there is any.</summary>
    public void ShowAny(Sprite? sprite, long quantity)
    {
        if (quantity > 0) Show(sprite, quantity);
        else Show(sprite);
    }
}

public sealed partial class Layout
{
    public Item Item() => Make(new Item());

    /// <summary>A square for a thing that the player owns.</summary>
    public Panel Slot(ReadOnlySpan<Component> parts, float size = Grid.Slot) =>
        Face("Slot", Kit.SlotEmpty, Ground.Stone, new Layers(), parts).AtLeast(size, size).Object.Get<Panel>()!;

    /// <summary>A number in the lower right corner of a slot.</summary>
    public LocalizedLabel Count() => Text(Type.Count, "", Tone.Plain, Align.Right).Pinned(Pin.At(1, 1, 5));
}
