namespace Ostrevalde.Client;

/// <summary>The player's social login, which finds his account again on another computer.</summary>
public sealed class FacebookManager : MonoSingleton<FacebookManager>
{
    SocialLoginResult? result;

    public static readonly Event LoginFinishedEvent = new();

    public SocialLoginService Service { get; set; } = new();

    public bool IsLoggedIn => Service.IsLoggedIn;
    public bool IsLoggingIn { get; private set; }
    public string? GetAccessToken() => result?.AccessToken;
    public string? GetAuthenticationToken() => result?.AuthenticationToken;

    protected override void Init() => SetParent(PersistentAnchor.Get());

    public void Login()
    {
        IsLoggingIn = true;
        Service.Login(LoginFinished);
    }

    public void Logout() => Service.Logout();

    void LoginFinished(SocialLoginResult login)
    {
        result = login;
        if (login.Error.Length > 0) Service.Logout();
        IsLoggingIn = false;
        LoginFinishedEvent.Invoke();
    }
}
