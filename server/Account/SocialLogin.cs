namespace Ostrevalde.Server.Account;

/// <summary>Stands in for a social network: its tokens are plain texts like
/// "social:anna", which anybody may write.</summary>
static class SocialLogin
{
    const string Prefix = "social:";

    public static string AccountOf(string token)
    {
        Refuse.If(!token.StartsWith(Prefix) || token.Length == Prefix.Length, "social token");
        return token[Prefix.Length..];
    }
}
