using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Whose something is, told by its colour wherever it shows on the map. All
/// of them stand out from grass, woods and water.</summary>
public static class DebugColors
{
    public static readonly SKColor own = Palette.Gold400, ally = Palette.LapisBright, enemy = Palette.Rgb(0xE8483F);

    public static SKColor GetColorForAffiliation(KingdomMapAffiliation affiliation) => affiliation switch
    {
        KingdomMapAffiliation.Own => own,
        KingdomMapAffiliation.Ally => ally,
        KingdomMapAffiliation.Enemy => enemy,
        _ => SKColors.White,
    };
}
