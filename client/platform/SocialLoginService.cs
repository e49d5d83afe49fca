namespace Ostrevalde.Client;

/// <param name="Error">Empty when the login succeeded.</param>
public sealed record SocialLoginResult(string Error, string? AccessToken = null, string? AuthenticationToken = null);

/// <summary>A social network in miniature: whoever gives a name is that person. The local server takes its tokens.</summary>
public class SocialLoginService
{
    const int LongestName = 40;

    static WindowController Windows => WindowController.Instance;

    public bool IsLoggedIn { get; protected set; }

    public virtual void Login(Action<SocialLoginResult> done) => StaticCoroutineAnchor.Get().Run(AskForName(done));
    public virtual void Logout() => IsLoggedIn = false;

    /// <summary>The network counts how often its games are opened, and what is bought there. This one tells the log.</summary>
    public virtual void ReportActivation() => Log.Info("[SocialLogin] activated");
    public virtual void ReportPurchase(decimal price, string currency, string bundleId) =>
        Log.Info($"[SocialLogin] purchase of {bundleId} for {price} {currency}");

    IEnumerator<Wait> AskForName(Action<SocialLoginResult> done)
    {
        var name = "";
        Windows.ForceOpen(null, Window.Type.PopupInputLineSingle, data: new InputLineWindow.Data
        {
            submitCallback = text => name = text.Trim(),
            characterLimit = LongestName,
            titleText = "text_social_title",
            infoText = "text_social_info",
            buttonText = "text_restore_social",
        });
        yield return Wait.Until(() => Windows.IsOpen(Window.Type.PopupInputLineSingle));
        yield return Wait.Until(() => !Windows.IsOpen(Window.Type.PopupInputLineSingle));
        IsLoggedIn = name != "";
        done(IsLoggedIn ? new("", $"social:{name}") : new("cancelled"));
    }
}
