using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Ostrevalde.GoogleDriveAccess;

/// <summary>Signs in to the drive with the key file of a service account, and
/// forgets its token when that has expired.</summary>
public sealed class AuthManager : MonoSingleton<AuthManager>
{
    const int TokenSeconds = 3600;
    const string Grant = "urn:ietf:params:oauth:grant-type:jwt-bearer";

    StepTask? exchange, expiry;

    public enum AuthStatus { NotAuthd, Authing, Authd, AuthFailed, AuthExpired }

    public static readonly Event AccessTokenRefreshedEvent = new();

    /// <summary>Off: only what goes wrong is written to the log.</summary>
    public bool InfoLogsEnabled { get; set; } = true;
    public AuthStatus Status { get; private set; }
    public string AuthFailureReason { get; private set; } = "";
    public AccessTokenInfo? AccessToken { get; private set; }
    public bool IsTokenValid => Status == AuthStatus.Authd && AccessToken is not null;

    protected override void Init()
    {
        if (AccessTokenInfo.GetFromPrefs() is { } kept) Accept(kept);
    }

    public void RequestAuth()
    {
        SetToken(null);
        exchange?.Stop();
        if (!JsonUtils.TryParse<JWTParams>(DriveSettings.ReadText("AuthParams/jwtParams.json"), out var account))
            Fail("No JWT params");
        else if (DriveSettings.ReadBytes(account.keyPath) is not { } key) Fail("[JWT] Key not found!");
        else if (Sign(account, key) is { } request) exchange = Run(GetAccess(request));
    }

    string? Sign(JWTParams account, byte[] key)
    {
        try { return JWT.Get(account, new DateTimeOffset(World.UtcNow).ToUnixTimeSeconds(), key); }
        catch (CryptographicException fault)
        {
            Fail($"[JWT] {fault.Message}");
            return null;
        }
    }

    IEnumerator<Wait> GetAccess(string signedRequest)
    {
        Status = AuthStatus.Authing;
        var asked = World.UtcNow;
        Note("Starting auth");
        var form = new FormUrlEncodedContent([new("grant_type", Grant), new("assertion", signedRequest)]);
        var call = new DriveCall(new(HttpMethod.Post, DriveSettings.TokenServer + "/oauth2/v3/token") { Content = form });
        yield return Wait.Until(() => call.IsOver);
        if (call.Error is { } error) Fail($"WWW error:\n{error}");
        else if (ReadToken(call.Text) is not { } token) Fail($"No token returned:\n{call.Text}");
        else
        {
            Note("Signed in");
            Accept(new(token, asked.AddSeconds(TokenSeconds)));
            AccessTokenRefreshedEvent.Invoke();
        }
    }

    static string? ReadToken(string answer)
    {
        var token = JsonUtils.TryParse<JsonObject>(answer, out var members) ? members["access_token"] as JsonValue : null;
        return token?.TryGetValue<string>(out var text) == true ? text : null;
    }

    void Accept(AccessTokenInfo token)
    {
        Status = AuthStatus.Authd;
        AuthFailureReason = "";
        SetToken(token);
        expiry = Run(Expire(token));
    }

    IEnumerator<Wait> Expire(AccessTokenInfo token)
    {
        yield return Wait.Real(token.ExpirationSeconds);
        Note("Token expired, clearing");
        Status = AuthStatus.AuthExpired;
        SetToken(null);
    }

    void SetToken(AccessTokenInfo? token)
    {
        expiry?.Stop();
        AccessToken = token;
        AccessTokenInfo.SaveToPrefs(token);
    }

    void Fail(string reason)
    {
        Status = AuthStatus.AuthFailed;
        AuthFailureReason = reason;
        Log.Error($"{GetTag()}Auth failed: {reason}");
    }

    void Note(string text)
    {
        if (InfoLogsEnabled) Log.Info(GetTag() + text);
    }
}

/// <summary>Opens the drive until it expires. It lies where passwords lie.</summary>
public sealed record AccessTokenInfo(string Token, DateTime ExpirationDate)
{
    const string TokenPrefsKey = "AccessToken", TokenExpPrefsKey = "AccessTokenExp";

    public int ExpirationSeconds => Math.Max(0, (int)(ExpirationDate - World.Current.UtcNow).TotalSeconds);

    public static void SaveToPrefs(AccessTokenInfo? token)
    {
        var store = World.Current.Host.Credentials;
        store.Write(TokenPrefsKey, token?.Token);
        store.Write(TokenExpPrefsKey, token?.ExpirationDate.Ticks.ToString(CultureInfo.InvariantCulture));
    }

    public static AccessTokenInfo? GetFromPrefs()
    {
        var store = World.Current.Host.Credentials;
        if (!long.TryParse(store.Read(TokenExpPrefsKey), CultureInfo.InvariantCulture, out var ticks)) return null;
        if (ticks <= World.Current.UtcNow.Ticks || ticks > DateTime.MaxValue.Ticks) return null;
        return store.Read(TokenPrefsKey) is { Length: > 0 } token ? new(token, new(ticks, DateTimeKind.Utc)) : null;
    }
}
