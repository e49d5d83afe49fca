namespace Ostrevalde.Art;

public enum RoofKind { Gable, Cone, Hide, Terrace, Spire }

/// <summary>What makes a race's houses its own. Every building asks this table, none asks for the race.</summary>
/// <param name="Slim">How much taller than broad things are: 1 is the human measure.</param>
/// <param name="Batter">How much walls draw in towards the top: 1 is upright.</param>
/// <param name="Sides">Corners of a tower.</param>
public sealed record RaceStyle(
    SKColor Wall, SKColor Base, SKColor Trim, SKColor Roof, SKColor Flag, SKColor Light, RoofKind RoofKind, float Slim,
        float Batter, int Sides)
{
    public static RaceStyle Of(Race race) => race switch
    {
        Race.Human => new(Dye.Plaster, Dye.Stone, Dye.Timber, Dye.Lapis, Dye.Gold, Dye.Lamp, RoofKind.Gable, 1, 0.94f, 4),
        Race.Elf => new(Dye.Ivory, Dye.Moss, Dye.Silver, Dye.Jade, Dye.Rose, Dye.Lamp, RoofKind.Cone, 1.3f, 0.82f, 8),
        Race.Orc => new(Dye.Mud, Dye.Bark, Dye.Bone, Dye.Rust, Dye.Madder, Dye.Ember, RoofKind.Hide, 0.8f, 0.76f, 6),
        Race.Dwarf =>
            new(Dye.Granite, Dye.Slate, Dye.Bronze, Dye.Bronze, Dye.Lapis, Dye.Ember, RoofKind.Terrace, 0.82f, 0.88f, 4),
        _ => new(Dye.Crypt, Dye.Slate, Dye.Bone, Dye.Violet, Dye.Ghost, Dye.Ghost, RoofKind.Spire, 1.15f, 0.86f, 5),
    };
}
