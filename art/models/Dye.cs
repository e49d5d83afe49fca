using static Ostrevalde.Art.Palette;

namespace Ostrevalde.Art;

/// <summary>The colours that models are made of: few, warm, a little faded.</summary>
public static class Dye
{
    public static readonly SKColor Grass = Rgb(0x7BA64B), GrassDark = Rgb(0x6C9A47), Path = Rgb(0xCBB288),
        Sand = Rgb(0xDDC694), Snow = Rgb(0xE9EEF2);
    public static readonly SKColor Pine = Rgb(0x3F7F55), Leaf = Rgb(0x77AC48), Autumn = Rgb(0xE0994A);
    public static readonly SKColor Water = Rgb(0x4F9BC4), Wheat = Rgb(0xF0C758), Soil = Rgb(0x8E6546);
    public static readonly SKColor Plaster = Rgb(0xF1DFBB), Stone = Rgb(0xB4B0AE), Timber = Rgb(0x85553A);
    public static readonly SKColor Ivory = Rgb(0xF3EFDF), Moss = Rgb(0x8FA67C), Silver = Rgb(0xC9D6DC);
    public static readonly SKColor Mud = Rgb(0xB98A61), Bark = Rgb(0x6E4A36), Bone = Rgb(0xF0E3C4);
    public static readonly SKColor Granite = Rgb(0xA39C9A), Slate = Rgb(0x6A6E80), Bronze = Rgb(0xD08C3C);
    public static readonly SKColor Crypt = Rgb(0x8F8BA3), Violet = Rgb(0x6A4C9C), Ghost = Rgb(0x7FF0D0);
    public static readonly SKColor Lapis = Rgb(0x3D6FC0), Jade = Rgb(0x35997F), Rust = Rgb(0xB9502F);
    public static readonly SKColor Madder = Rgb(0xC9443F), Rose = Rgb(0xE58AA0), Gold = Rgb(0xF6BD3D), Linen = Rgb(0xF6EDD9);
    public static readonly SKColor Lamp = Rgb(0xFFD977), Ember = Rgb(0xFF9A4A), Iron = Rgb(0x9DA7B8),
        Steel = Rgb(0x6584BE), Copper = Rgb(0xE58A50);
    public static readonly SKColor Skin = Rgb(0xF0BE94), Fur = Rgb(0x9299AA), Dark = Rgb(0x3B3348);
    public static readonly SKColor Moonstone = Rgb(0x8FA6FF), MoonstoneLight = Rgb(0xCFC4FF), Bread = Rgb(0xD99447);
}
