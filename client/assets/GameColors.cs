namespace Ostrevalde.Client;

/// <summary>Colours that travel inside of texts, and those of heroes' grades.</summary>
public static class GameColors
{
    public const string ItemMissingHex = "#F60", ItemOkayHex = "#6F0", TextInputPlaceholder = "#FFFFFF80";
    public const string RarityCommon = "#FFFFFF", RarityUncommon = "#B3FF84", RarityRare = "#5DA7FF",
        RarityEpic = "#C45BFF", RarityLegendary = "#FFB25A";

    public static readonly SKColor DarkText = Colour(0.16f, 0.12f, 0.12f);

    /// <summary>The frame around a hero.</summary>
    public static SKColor GetHeroGradeColor(string? gradeId) => gradeId switch
    {
        "common" => Colour(0.8f, 0.8f, 0.8f),
        "uncommon" => Colour(0.23f, 0.48f, 0.23f, 0.64f),
        "rare" => Colour(0.44f, 0.65f, 0.8f),
        "epic" => Colour(0.58f, 0.39f, 0.71f, 0.55f),
        "legendary" => Colour(0.8f, 0.68f, 0.31f, 0.73f),
        _ => SKColor.Empty,
    };

    public static SKColor GetHeroGradeLabelColor(string? gradeId) => gradeId switch
    {
        "common" => Colour(0.78f, 0.78f, 0.78f),
        "uncommon" => Colour(0.43f, 0.68f, 0.43f),
        "rare" => Colour(0.46f, 0.55f, 0.98f),
        "epic" => Colour(0.69f, 0.24f, 0.98f),
        "legendary" => Colour(0.9f, 0.75f, 0.28f),
        _ => SKColor.Empty,
    };

    static SKColor Colour(float red, float green, float blue, float alpha = 1) =>
        (SKColor)new SKColorF(red, green, blue, alpha);
}
