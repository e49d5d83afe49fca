using Ostrevalde.Rules;

namespace Ostrevalde.Client;

/// <param name="Error">Empty when the login succeeded.</param>
public sealed record SocialLoginResult(string Error, string? AccessToken = null, string? AuthenticationToken = null);

/// <summary>
/// A social network in miniature: whoever gives a name and its secret word is that person. The local server takes its tokens.
/// </summary>
public class SocialLoginService
{
    const int LongestAnswer = 40;

    static WindowController Windows => WindowController.Instance;

    public bool IsLoggedIn { get; protected set; }

    /// <param name="knownAs">The player's name, if all he lacks is a secret word.</param>
    public virtual void Login(Action<SocialLoginResult> done, string knownAs = "") =>
        StaticCoroutineAnchor.Get().Run(SignIn(done, knownAs));

    public virtual void Logout() => IsLoggedIn = false;

    /// <summary>The network counts how often its games are opened, and what is bought there. This one tells the log.</summary>
    public virtual void ReportActivation() => Log.Info("[SocialLogin] activated");
    public virtual void ReportPurchase(decimal price, string currency, string bundleId) =>
        Log.Info($"[SocialLogin] purchase of {bundleId} for {price} {currency}");

    IEnumerator<Wait> SignIn(Action<SocialLoginResult> done, string knownAs)
    {
        var (name, word) = (knownAs, "");
        var isKnown = knownAs != "";
        var aboutWord = Question(isKnown ? "text_social_word_missing" : "text_social_word", text => word = text, knownAs,
            Names.ShortestSecretWord);
        // One window for both: a program that types them would go on while another one opens.
        var aboutName = Question("text_social_info", text =>
        {
            name = text;
            Windows.GetReferencedWindow(Window.Type.PopupInputLineSingle).SetData(aboutWord);
        }) with { hasNext = true };
        Windows.ForceOpen(null, Window.Type.PopupInputLineSingle, data: isKnown ? aboutWord : aboutName);
        yield return Wait.Until(() => Windows.IsOpen(Window.Type.PopupInputLineSingle));
        yield return Wait.Until(() => !Windows.IsOpen(Window.Type.PopupInputLineSingle));
        IsLoggedIn = word != "";
        done(IsLoggedIn ? new("", $"social:{name}\n{word}") : new("cancelled"));
    }

    static InputLineWindow.Data Question(string text, Action<string> take, string knownAs = "", int shortest = 1) => new()
    {
        submitCallback = answer => take(Tidy(answer)),
        validateCallback = answer => Tidy(answer).Length >= shortest,
        characterLimit = LongestAnswer,
        titleText = "text_social_title",
        infoText = text,
        infoParams = [Markup.Literal(knownAs), $"{shortest}"],
        // His castle stands open until he has answered.
        isNeeded = knownAs != "",
    };

    /// <summary>On another computer, the keyboard may make an ë in another way.</summary>
    static string Tidy(string text) => text.Trim().Normalize();
}
