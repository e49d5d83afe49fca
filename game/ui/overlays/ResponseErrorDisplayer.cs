using static Ostrevalde.Game.Core.GameConstants;
using static Ostrevalde.Game.Ui.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Game.Ui;

/// <summary>Tells the player why the server refused, as loudly as the reason deserves.</summary>
public sealed class ResponseErrorDisplayer : Component
{
    public enum DisplayType { Ignore, Notification, ErrorPopup, InfoPopup }

    /// <param name="text">A text id, or a sentence as it is.</param>
    public sealed record ErrorInfo(DisplayType type, string text = "Operation could not be completed");

    static readonly ErrorInfo ignored = new(Ignore);

    /// <summary>The session ends with these, or the one who asked shows them himself.</summary>
    static readonly HashSet<string> silentErrors =
        [ServerError.InvalidClientVersion, ServerError.InvalidServerVersion, ServerError.InvalidContentVersion, ServerError.InvalidPerkState, ServerError.ServerMaintenance];

    static readonly Dictionary<string, ErrorInfo> infos = new()
    {
        [ServerError.NoSuchGuild] = new(Notification, "This guild no longer exists"),
        [ServerError.NoSuchKingdom] = new(Notification, "This kingdom does not exists"),
        [ServerError.HelpAcrossKingdoms] = new(Notification, "This user is currently in a different kingdom"),
        [ServerError.PurchaseInvalid] = new(ErrorPopup, "The requested purchase was invalid"),
        [ServerError.PurchaseOngoing] = new(ErrorPopup, "There was an error processing your purchase, please try again later"),
        [ServerError.AlreadyAwarded] = new(ErrorPopup, "The requested purchase has already been awarded"),
        [ServerError.MissingPermission] = new(Notification, "You can no longer accomplish this action"),
        [ServerError.AlreadyFullGuild] = new(Notification, "This guild is already full"),
        [ServerError.AlreadyInvited] = new(Notification, "This player has already been invited!"),
        [ServerError.NotALeader] = new(Notification, "This player has already lost the leadership!"),
        [ServerError.UsersHaveSameGuild] = new(Notification, "You can't attack allies!"),
        [ServerError.CannotScoutProtected] = new(Notification, "This Castle is protected by Anti-Scout!"),
        [ServerError.FieldNotOwnedByUser] = new(Notification, "There's no player on this field"),
        [ServerError.NoUserOnfield] = new(Notification, "The Enemy Army has left the field!"),
        [ServerError.NoTown] = new(Notification, "The Enemy has relocated their Castle!"),
        [ServerError.ImpossibleToCancel] = new(Notification, "text_error_impossible_cancel"),
        [ServerError.RallyClosed] = new(Notification, "The Rally doesn't exist"),
        [ServerError.UsersHaveDifferentGuild] = new(Notification, "text_error_user_diff_guild"),
        [ServerError.UserNeedsGuild] = new(Notification, "text_error_user_no_guild"),
        [ServerError.FieldIsOccupied] = new(Notification, "This field is currently occupied!"),
        [ServerError.UserAlreadyOwnField] = new(Notification, "text_error_already_own_field"),
        [ServerError.InvalidBookmarkProperties] = new(Notification, "Bookmark name is not valid"),
        [ServerError.CannotAttackProtected] = new(Notification, "The Enemy has an active shield!"),
        [ServerError.UseItemBlocked] = new(Notification, "text_rally_cannot_use_shield"),
        [ServerError.ArmySizeLimitExceeded] = new(Notification, "Army size limit has been exceeded!"),
        [ServerError.ExpeditionDoesNotExists] = new(Notification, "text_error_expedition_invalid"),
        [ServerError.GarrisonLimitExceeded] = new(InfoPopup, "text_error_garrison_present"),
        [ServerError.KingdomTooYoung] = new(InfoPopup, "This kingdom is restricted only to new players at the moment"),
        [ServerError.KingdomFull] = new(InfoPopup, "This kingdom is full, you may not transfer to it at the moment"),
        [ServerError.StorageFull] = new(ErrorPopup, "text_loader_error_storage_full"),
        [ServerError.TryAgainError] = new(InfoPopup, "text_error_tryagain"),
        [ServerError.NotCompleted] = new(InfoPopup, "text_error_notcompleted"),
        [ServerError.IsALeader] = new(InfoPopup, "text_error_isaleader"),
    };

    protected override void OnEnabled()
    {
        ResponseHandler.ErrorEvent += Show;
        ServerMessageHandler.MessageReceivedEvent += MessageReceived;
    }

    protected override void OnDisabled()
    {
        ResponseHandler.ErrorEvent -= Show;
        ServerMessageHandler.MessageReceivedEvent -= MessageReceived;
    }

    public static ErrorInfo PrepareErrorInfo(ResponseHandler.Error error)
    {
        if (IsSilent(error)) return ignored;
        if (IsOneOf(error, ServerMethods.Guilds.ApplicationAccept, ServerMethods.Guilds.ApplicationCancel, ServerMethods.Guilds.ApplicationReject))
            return new(Notification, "This application is no longer available");
        if (error.ServerError == ServerError.NoLongerInvited) return new(Notification, "This invite is no longer available");
        if (IsOneOf(error, ServerMethods.Guilds.HelpAlly)) return new(Notification, "This action is no longer available. Your Help couldn't be sent");
        if (IsOneOf(error, ServerMethods.User.GetByName, ServerMethods.User.GetById)) return new(Notification, "User does not exist");
        if (IsOneOf(error, ServerMethods.User.CheckNameValid)) return ignored;
        if (IsOneOf(error, ServerMethods.User.LinkFromFB) && error.ServerError == ServerError.UserDoesNotExist) return ignored;
        if (IsOneOf(error, ServerMethods.Expeditions.Start) && error.ServerError == ServerError.NoMonster) return new(Notification, "No monster at the selected field!");
        if (error.ServerError == ServerError.JoiningBlocked) return new(Notification, LocalizationHandler.GetGuildCooldownError(GuildManager.Instance.GuildJoinCooldown));
        return infos.GetValueOrDefault(error.ServerError ?? "") ?? new(ErrorPopup);
    }

    static bool IsSilent(ResponseHandler.Error error) =>
        error.IsNetworkError
        || error.RequestCode is RequestCodeServerDead or RequestCodeTutorialMock
        || silentErrors.Contains(error.ServerError ?? "")
        || IsOneOf(error, ServerMethods.User.Create)
        || error.RequestCode == RequestCodeUnauthorized && !IsOneOf(error, ServerMethods.User.Login);

    static bool IsOneOf(ResponseHandler.Error error, params ReadOnlySpan<ServerMethods.Method> methods)
    {
        foreach (var method in methods)
            if (method.code == error.MethodCode) return true;
        return false;
    }

    static void Show(string handler, ResponseHandler.Error error)
    {
        // The start screen has words of its own for what goes wrong there.
        if (error.IsCancelled || Loader.Exists || !WindowController.IsReady) return;
        var info = PrepareErrorInfo(error);
        if (info.type != Ignore) SoundHandler.Instance.PlayOnce("no");
        var text = info.text.StartsWith("text_") ? LocalizationManager.GetText(info.text) : info.text;
        if (info.type == Notification) GameNotificationController.Instance?.ShowNew(new(text: text));
        else if (info.type == InfoPopup) WindowController.Instance.ForceOpen(null, Window.Type.GenericPopup, data: new GenericPopupWindow.Data { description = text, actionList = [new("button_okay")] });
        else if (info.type == ErrorPopup) WindowController.Instance.ForceOpen(null, Window.Type.GenericResponseError, data: new GenericResponseErrorWindow.Data("Error", text, error.ToPublicString()));
    }

    /// <summary>Something that nobody waits for any more was refused.</summary>
    static void MessageReceived(ServerMessage message)
    {
        if (message is { channel: GameConstants.Message.ChannelPersonal, topic: GameConstants.Message.TopicError }
            && JsonUtils.TryParse<ResponseHandler.ServerError>(message.data, out var refusal) && refusal.name == ServerError.InvalidRequest)
            GameNotificationController.Instance?.ShowNew(new(text: "Action could not be completed for these parameters"));
    }
}
