namespace Ostrevalde.Game.KingdomView;

/// <summary>Whose something is, told by its colour wherever it shows on the map.</summary>
public static class DebugColors
{
    public static readonly SKColor own = Of(0.25f, 0.65f, 0.95f), ally = Of(0.25f, 0.95f, 0.25f), enemy = Of(1, 0.15f, 0);

    public static SKColor GetColorForAffiliation(KingdomMapAffiliation affiliation) => affiliation switch
    {
        KingdomMapAffiliation.Own => own,
        KingdomMapAffiliation.Ally => ally,
        KingdomMapAffiliation.Enemy => enemy,
        _ => SKColors.White,
    };

    static SKColor Of(float red, float green, float blue) => (SKColor)new SKColorF(red, green, blue);
}
