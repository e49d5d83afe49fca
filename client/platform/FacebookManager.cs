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

    protected override void Init()
    {
        Service.ReportActivation();
        Follow(World.Input.PauseChanged, isPaused =>
        {
            if (!isPaused) Service.ReportActivation();
        });
    }

    /// <param name="knownAs">The player's name there, if all he lacks is a secret word.</param>
    public void Login(string knownAs = "")
    {
        IsLoggingIn = true;
        Service.Login(LoginFinished, knownAs);
    }

    public void Logout() => Service.Logout();

    /// <summary>Told once the player has what he bought.</summary>
    public void ReportPurchase(StoreProduct product) =>
        Service.ReportPurchase(product.Price, product.CurrencyCode, product.Sku);

    void LoginFinished(SocialLoginResult login)
    {
        result = login;
        if (login.Error.Length > 0) Service.Logout();
        IsLoggingIn = false;
        LoginFinishedEvent.Invoke();
    }
}
