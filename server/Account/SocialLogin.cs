namespace Ostrevalde.Server.Account;

/// <summary>
/// Stands in for a social network: its tokens are plain texts like "social:anna", with the player's secret word on a second
/// line. Anybody may write one, so the word alone proves whose castle it is.
/// </summary>
sealed record SocialLogin(string Account, string Word)
{
    const string Prefix = "social:";

    public static SocialLogin Of(string token)
    {
        var lines = token.Split('\n', 2);
        Refuse.If(!lines[0].StartsWith(Prefix) || lines[0] == Prefix, "social token");
        return new(lines[0][Prefix.Length..], lines.ElementAtOrDefault(1) ?? "");
    }
}
