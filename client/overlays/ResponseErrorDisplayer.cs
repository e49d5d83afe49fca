using static Ostrevalde.Rules.Wire.GameConstants;
using static Ostrevalde.Client.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Client;

/// <summary>Tells the player why the server refused, as loudly as the reason deserves.</summary>
public sealed class ResponseErrorDisplayer : Component
{
    public enum DisplayType { Ignore, Notification, ErrorPopup, InfoPopup }

    /// <param name="text">A text id, or a text as it is.</param>
    public sealed record ErrorInfo(DisplayType type, string text = "");

    static readonly ErrorInfo ignored = new(Ignore);

    /// <summary>The session ends with these, or the one who asked shows them himself.</summary>
    static readonly HashSet<string> silentErrors =
    [
        ServerError.InvalidClientVersion, ServerError.InvalidServerVersion, ServerError.InvalidContentVersion,
        ServerError.InvalidPerkState,
        ServerError.ServerMaintenance,
    ];

    protected override void OnEnabled()
    {
        Follow(ResponseHandler.ErrorEvent, Show);
        Follow(ServerMessageHandler.MessageReceivedEvent, MessageReceived);
    }

    public static ErrorInfo PrepareErrorInfo(ResponseHandler.Error error) =>
        IsSilent(error) ? ignored : Refusals.Find(error.MethodCode, error.ServerError);

    static bool IsSilent(ResponseHandler.Error error) =>
        error.IsNetworkError || error.IsForeign
        || error.RequestCode is RequestCodeServerDead or RequestCodeTutorialMock
        || silentErrors.Contains(error.ServerError ?? "")
        || error.RequestCode == RequestCodeUnauthorized && error.MethodCode != ServerMethods.User.Login.code;

    static void Show(string handler, ResponseHandler.Error error)
    {
        // The start screen has words of its own for what goes wrong there.
        if (error.IsCancelled || StartScreen.IsShown || !WindowController.IsReady) return;
        var info = PrepareErrorInfo(error);
        if (info.type != Ignore) SoundHandler.Instance.PlayOnce("no");
        var text = info.text.StartsWith("text_") ? LocalizationManager.GetText(info.text) : info.text;
        if (info.type == Notification) Notices.Tell(new(text: text));
        else if (info.type == InfoPopup) CommonWindows.Tell(null, "", text: text);
        else if (info.type == ErrorPopup) ShowCode(text, error.ToPublicString());
    }

    static void ShowCode(string text, string code) =>
        WindowController.Instance.ForceOpen(null, Window.Type.GenericResponseError,
            data: new GenericResponseErrorWindow.Data(LocalizationManager.GetText("text_error_title"), text, code));

    /// <summary>Something that nobody waits for any more was refused.</summary>
    static void MessageReceived(ServerMessage message)
    {
        if (Topics.Error.Fits(message.channel, message.topic)
            && JsonUtils.TryParse<ResponseHandler.ServerError>(message.data, out var refusal)
            && refusal.name == ServerError.InvalidRequest)
            Notices.Toast("text_error_parameters");
    }
}
