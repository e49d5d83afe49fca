namespace Ostrevalde.Client;

/// <summary>A face in its frame, with a level below it.</summary>
public sealed class Portrait(float size) : View
{
    Panel frame;
    Picture picture;
    Component plate;
    LocalizedLabel levelLabel;

    public bool IsGrey { set => picture.IsGrey = value; }

    protected override Component Build(Layout ui) => frame = ui.Slot(
    [
        picture = ui.Icon(size: size - 8),
        plate = ui.Plate([levelLabel = ui.Strong(align: Align.Centre).Grow()]),
    ], size);

    public void Show(Sprite? sprite, int? level = null, Rarity rarity = Rarity.Common)
    {
        frame.Piece = Kit.Slot(rarity);
        picture.Rect.Scale = 1;
        picture.Ink = _ => SKColors.White;
        picture.Sprite = sprite;
        picture.IsActive = sprite is not null;
        levelLabel.RefreshExplicit($"{level}");
        plate.IsActive = level is not null;
    }

    /// <summary>An empty place, with a small hint at what may come here.</summary>
    public void ShowPlace(Sprite? hint)
    {
        Show(hint);
        frame.Piece = Kit.SlotEmpty;
        picture.Rect.Scale = 0.4f;
        picture.Ink = _ => Palette.InkSoft;
    }
}

public sealed partial class Layout
{
    public Portrait Portrait(float size = Grid.Slot) => Make(new Portrait(size));

    /// <summary>Sits on the lower edge of whatever it is placed in.</summary>
    public Component Plate(ReadOnlySpan<Component> parts) =>
        Face("Plate", Kit.Plate, Ground.Gold, new Row(0, new(8, 0, 8, 0)), [Row(parts).Grow()]).AtLeast(40, 28)
            .Pinned(new(0.5f, 1, 0.5f, 0.7f));

    /// <summary>Several things over each other that are one button.</summary>
    public Button Pressable(ReadOnlySpan<Component> parts, Action pressed) =>
        Pressing(Face("Pressable", null, Ground.Stone, new Layers(), parts), pressed);

    /// <summary>A dark plate in the upper right corner of a picture.</summary>
    public Component Corner(Component sign) =>
        Face("Corner", Kit.Night, Ground.Night, new Row(0, 2), [sign]).Pinned(Pin.At(1, 0, 4));
}
