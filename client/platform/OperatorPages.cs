namespace Ostrevalde.Client;

/// <summary>
/// Pages and addresses of whoever runs the game, as its settings name them. What has none is not offered to players.
/// </summary>
public static class OperatorPages
{
    public static string? PrivacyPolicy => World.Current.Host.Settings.Read("PrivacyPolicyUrl");

    /// <summary>Where a newer version of the game can be had.</summary>
    public static string? Update => World.Current.Host.Settings.Read("UpdateUrl");

    public static string? Reviews => World.Current.Host.Settings.Read("ReviewUrl");

    /// <summary>Who reads letters from players.</summary>
    public static string? Support => World.Current.Host.Settings.Read("SupportAddress");
}
