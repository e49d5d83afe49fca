namespace Ostrevalde.Game.Core;

/// <param name="Error">Empty when the login succeeded.</param>
public sealed record SocialLoginResult(string Error, string? AccessToken = null, string? AuthenticationToken = null);

/// <summary>A social network in miniature: whoever gives a name is that person. The local server takes its tokens.</summary>
public class SocialLoginService
{
    public bool IsLoggedIn { get; protected set; }

    public virtual void Login(Action<SocialLoginResult> done)
    {
        IsLoggedIn = true;
        done(new("", $"social:{World.Current.Host.Settings.Read("SocialName") ?? Environment.UserName}"));
    }

    public virtual void Logout() => IsLoggedIn = false;
}
