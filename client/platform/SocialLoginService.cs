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
        var name = knownAs;
        var word = "";
        if (knownAs == "") yield return Wait.For(Ask("text_social_info", text => name = text));
        var question = knownAs == "" ? "text_social_word" : "text_social_word_missing";
        if (name != "") yield return Wait.For(Ask(question, text => word = text, knownAs, Names.ShortestSecretWord));
        IsLoggedIn = word != "";
        done(IsLoggedIn ? new("", $"social:{name}\n{word}") : new("cancelled"));
    }

    static IEnumerator<Wait> Ask(string question, Action<string> take, string knownAs = "", int shortest = 1)
    {
        Windows.ForceOpen(null, Window.Type.PopupInputLineSingle, data: new InputLineWindow.Data
        {
            submitCallback = text => take(Tidy(text)),
            validateCallback = text => Tidy(text).Length >= shortest,
            characterLimit = LongestAnswer,
            titleText = "text_social_title",
            infoText = question,
            infoParams = [Markup.Literal(knownAs), $"{shortest}"],
            // His castle stands open until he has answered.
            isNeeded = knownAs != "",
        });
        yield return Wait.Until(() => Windows.IsOpen(Window.Type.PopupInputLineSingle));
        yield return Wait.Until(() => !Windows.IsOpen(Window.Type.PopupInputLineSingle));
    }

    /// <summary>On another computer, the keyboard may make an ë in another way.</summary>
    static string Tidy(string text) => text.Trim().Normalize();
}
