namespace Ostrevalde.Art;

/// <summary>The fonts that come with the game. Chinese, Japanese and Korean letters come from the system's.</summary>
public static class ArtFonts
{
    // In this order one stands in for another that lacks a letter.
    static readonly string[] families =
        ["NotoSans", "Cinzel", "NotoSansHebrew", "NotoSansArabic", "NotoSansThai", "NotoEmoji"];

    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "art", "fonts");

    /// <summary>The installed ones; file names are such as "NotoSans_400Regular.ttf".</summary>
    public static IEnumerable<(string Family, int Weight, string File)> Installed
    {
        get
        {
            if (!Directory.Exists(folder)) yield break;
            foreach (var family in families)
                foreach (var file in Directory.GetFiles(folder, family + "_*.ttf"))
                    yield return (family, int.Parse(Path.GetFileName(file).AsSpan(family.Length + 1, 3)), file);
        }
    }

    public static void Register()
    {
        foreach (var (family, weight, file) in Installed) Fonts.Add(family, weight, file);
    }
}
