namespace Ostrevalde.GoogleDriveAccess;

/// <summary>Fetches texts, several at a time if need be.</summary>
public sealed class Requester : MonoSingleton<Requester>
{
    const double AuthTimeout = 10, AuthCheckInterval = 2;

    static AuthManager Auth => AuthManager.Instance;

    public int ActiveRequestCount { get; private set; }

    /// <summary>Signs in first if need be.</summary>
    /// <param name="progressed">Hears the bytes that have come so far, and 1 at the end.</param>
    public void StartAuthorizedRequest(string url, Action<string> completed, Action<string> failed,
        Action<float>? progressed = null) =>
        Run(GetAuthorized(url, new(completed, failed, progressed)));

    public void StartRequest(string url, Action<string> completed, Action<string> failed,
        Action<float>? progressed = null) =>
        Run(Get(url, null, new(completed, failed, progressed)));

    sealed record Listener(Action<string> Completed, Action<string> Failed, Action<float>? Progressed);

    IEnumerator<Wait> GetAuthorized(string url, Listener listener)
    {
        ActiveRequestCount++;
        for (var spent = 0d; !Auth.IsTokenValid && spent <= AuthTimeout; spent += AuthCheckInterval)
        {
            if (Auth.Status != AuthManager.AuthStatus.Authing) Auth.RequestAuth();
            yield return Wait.Real(AuthCheckInterval);
        }
        ActiveRequestCount--;
        if (Auth.IsTokenValid) yield return Wait.For(Get(url, Auth.AccessToken!.Token, listener));
        else listener.Failed("Timed out authing");
    }

    IEnumerator<Wait> Get(string url, string? token, Listener listener)
    {
        ActiveRequestCount++;
        var call = new DriveCall(DriveCall.Get(new(url), token is null ? null : new("Bearer", token)));
        while (!call.IsOver)
        {
            listener.Progressed?.Invoke(call.Received);
            yield return Wait.Frame;
        }
        listener.Progressed?.Invoke(1);
        ActiveRequestCount--;
        if (call.Error is { } error) listener.Failed(error);
        else listener.Completed(call.Text);
    }
}
