using static Ostrevalde.Art.People;

namespace Ostrevalde.Art;

/// <summary>Heroes and villains as figures; their faces are in <see cref="Portraits"/>.</summary>
static class Heroes
{
    public static IReadOnlyDictionary<string, Func<Model>> All { get; } = new Dictionary<string, Func<Model>>
    {
        ["hero_human_1"] = () => Person(Race.Human, new(Dye.Lapis, Dye.Gold, Hat.None, Tool.Staff) { Hair = Dye.Rust, Metal = Dye.Gold, Cape = Dye.Steel }),
        ["hero_human_2"] = () => Person(Race.Human, new(Dye.Leaf.Shade(-0.3f), Dye.Bread, Hat.Hood, Tool.Bow) { Metal = Dye.Timber, Cape = Dye.Moss }),
        ["hero_elf_1"] = () => Person(Race.Elf, new(Dye.Jade, Dye.Leaf, Hat.None, Tool.Bow) { Hair = Dye.Pine, Metal = Dye.Gold, Cape = Dye.Leaf }),
        ["hero_elf_2"] = () => Person(Race.Elf, new(Dye.Silver, Dye.Steel, Hat.Crown, Tool.Staff) { Hair = Dye.Linen, Metal = Dye.Silver, Cape = Dye.Steel }),
        ["hero_orc_1"] = () => Person(Race.Orc, new(Dye.Rust, Dye.Bone, Hat.Helm, Tool.Axe) { Metal = Dye.Iron, Cape = Dye.Fur }),
        ["hero_orc_2"] = () => Person(Race.Orc, new(Dye.Mud, Dye.Bone, Hat.None, Tool.Hammer) { Hair = Dye.Bone, Metal = Dye.Bronze, Shield = Dye.Rust }),
        ["hero_dwarf_1"] = () => Person(Race.Dwarf, new(Dye.Copper, Dye.Lapis, Hat.Helm, Tool.Hammer) { Metal = Dye.Bronze, Hair = Dye.Copper, HasBeard = false }),
        ["hero_dwarf_2"] = () => Person(Race.Dwarf, new(Dye.Steel, Dye.Gold, Hat.Pointed, Tool.Staff) { Metal = Dye.Lapis }),
        ["hero_undead_1"] = () => Person(Race.Undead, new(Dye.Violet, Dye.Ghost, Hat.Hood, Tool.Staff) { Metal = Dye.Violet.Shade(0.2f),
            Cape = Dye.Violet.Shade(-0.2f) }),
        ["hero_undead_2"] = () => Person(Race.Undead, new(Dye.Slate, Dye.Violet, Hat.Crown, Tool.Sword) { Metal = Dye.Iron, Shield = Dye.Slate, Cape = Dye.Madder }),

        ["enemy_poacher"] = () => Person(Race.Human, new(Dye.Moss, Dye.Mud, Hat.Hood, Tool.Bow) { Metal = Dye.Timber }),
        ["enemy_leechman"] = () => Person(Race.Undead, new(Dye.Pine, Dye.Moss, Hat.None, Tool.Staff) { Hair = Dye.Moss, Metal = Dye.Moss }),
        ["enemy_mudback"] = () => Person(Race.Orc, new(Dye.Soil, Dye.Mud, Hat.None, Tool.Hammer) { Metal = Dye.Mud, Shield = Dye.Bark }),
        ["enemy_mothwing"] = () => Person(Race.Elf, new(Dye.Violet, Dye.Lamp, Hat.Crown, Tool.Staff) { Hair = Dye.Violet, Cape = Dye.Rose }),
        ["enemy_barkhide"] = () => Person(Race.Orc, new(Dye.Bark, Dye.Leaf, Hat.None, Tool.Axe) { Hair = Dye.Leaf, Metal = Dye.Timber, Shield = Dye.Timber }),
        ["enemy_cragthief"] = () => Person(Race.Dwarf, new(Dye.Slate, Dye.Iron, Hat.Hood, Tool.Crossbow) { Metal = Dye.Iron }),
        ["enemy_cinderhand"] = () => Person(Race.Human, new(Dye.Madder, Dye.Ember, Hat.None, Tool.Staff) { Hair = Dye.Ember, Metal = Dye.Rust, Cape = Dye.Dark }),
        ["enemy_hookarm"] = () => Person(Race.Orc, new(Dye.Steel, Dye.Linen, Hat.Cap, Tool.Axe) { Metal = Dye.Iron }),
        ["enemy_crownless"] = () => Person(Race.Undead, new(Dye.Slate, Dye.Water, Hat.Helm, Tool.Spear) { Shield = Dye.Steel }),
        ["enemy_regent"] = () => Person(Race.Human, new(Dye.Rose.Mix(Dye.Violet, 0.4f), Dye.Gold, Hat.Crown, Tool.Staff) { Hair = Dye.Silver, Metal = Dye.Gold, Cape = Dye.Madder }),

        ["hero_placeholder"] = () => Person(Race.Human, new(Dye.Stone, Dye.Iron, Hat.Hood, Tool.None) { Metal = Dye.Stone }),
    };
}
