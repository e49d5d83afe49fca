namespace Ostrevalde.Client;

/// <summary>Pictures that depend on what the game knows about an id.</summary>
public static class CommonResources
{
    static ResourceHandler Resources => ResourceHandler.Instance;

    public static Sprite? GetRaceIcon(string? race) =>
        string.IsNullOrEmpty(race) ? null : Resources.GetSprite("icon_race_" + race);
}
