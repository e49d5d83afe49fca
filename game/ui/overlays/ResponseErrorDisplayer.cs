/*
 * Turns refused requests into a notification, a popup or silence. While the component is enabled,
 * failed responses reach Show, which drops those that can't or needn't be shown and asks
 * PrepareErrorInfo for a display type and a text. PrepareErrorInfo only decides and displays
 * nothing, so it can be called without side effects on the screen. Server messages take the
 * separate way through MessageReceived, which handles a single kind of refusal and consults
 * neither the rules nor the table.
 */
using static Ostrevalde.Game.Core.GameConstants;
using static Ostrevalde.Game.Ui.ResponseErrorDisplayer.DisplayType;

namespace Ostrevalde.Game.Ui;

/// <summary>Tells the player why the server refused, as loudly as the reason deserves.</summary>
public sealed class ResponseErrorDisplayer : Component
{
    /// <summary>
    /// Show acts on the type: Ignore makes no sound and opens nothing, and only ErrorPopup carries
    /// the error's public string along with the text.
    /// </summary>
    public enum DisplayType { Ignore, Notification, ErrorPopup, InfoPopup }

    /// <param name="text">A text id, or a text as it is.</param>
    public sealed record ErrorInfo(DisplayType type, string text = "text_error_general");

    /// <summary>
    /// One instance serves every ignored error. Its default text is never displayed, because Show
    /// has no branch for Ignore.
    /// </summary>
    static readonly ErrorInfo ignored = new(Ignore);

    /// <summary>The session ends with these, or the one who asked shows them himself.</summary>
    static readonly HashSet<string> silentErrors =
    [
        ServerError.InvalidClientVersion, ServerError.InvalidServerVersion, ServerError.InvalidContentVersion, ServerError.InvalidPerkState,
        ServerError.ServerMaintenance,
    ];

    /// <summary>
    /// Consulted last, so an entry counts only when no rule in PrepareErrorInfo has answered
    /// before. A code without an entry ends in an ErrorPopup with the general text.
    /// </summary>
    static readonly Dictionary<string, ErrorInfo> infos = new()
    {
        [ServerError.NoSuchGuild] = new(Notification, "text_error_no_guild"),
        [ServerError.NoSuchKingdom] = new(Notification, "text_error_no_kingdom"),
        [ServerError.HelpAcrossKingdoms] = new(Notification, "text_error_other_kingdom"),
        [ServerError.PurchaseInvalid] = new(ErrorPopup, "text_error_purchase_invalid"),
        [ServerError.PurchaseOngoing] = new(ErrorPopup, "text_error_purchase_ongoing"),
        [ServerError.AlreadyAwarded] = new(ErrorPopup, "text_error_purchase_awarded"),
        [ServerError.MissingPermission] = new(Notification, "text_error_permission"),
        [ServerError.AlreadyFullGuild] = new(Notification, "text_error_guild_full"),
        [ServerError.AlreadyInvited] = new(Notification, "text_error_already_invited"),
        [ServerError.NotALeader] = new(Notification, "text_error_not_a_leader"),
        [ServerError.UsersHaveSameGuild] = new(Notification, "text_error_same_guild"),
        [ServerError.CannotScoutProtected] = new(Notification, "text_error_scout_protected"),
        [ServerError.FieldNotOwnedByUser] = new(Notification, "text_error_no_player"),
        [ServerError.NoUserOnfield] = new(Notification, "text_error_army_left"),
        [ServerError.NoTown] = new(Notification, "text_error_castle_moved"),
        [ServerError.ImpossibleToCancel] = new(Notification, "text_error_impossible_cancel"),
        [ServerError.RallyClosed] = new(Notification, "text_error_no_rally"),
        [ServerError.UsersHaveDifferentGuild] = new(Notification, "text_error_user_diff_guild"),
        [ServerError.UserNeedsGuild] = new(Notification, "text_error_user_no_guild"),
        [ServerError.FieldIsOccupied] = new(Notification, "text_error_field_occupied"),
        [ServerError.UserAlreadyOwnField] = new(Notification, "text_error_already_own_field"),
        [ServerError.InvalidBookmarkProperties] = new(Notification, "text_error_bookmark_name"),
        [ServerError.CannotAttackProtected] = new(Notification, "text_error_shielded"),
        [ServerError.UseItemBlocked] = new(Notification, "text_rally_cannot_use_shield"),
        [ServerError.ArmySizeLimitExceeded] = new(Notification, "text_error_army_size"),
        [ServerError.ExpeditionDoesNotExists] = new(Notification, "text_error_expedition_invalid"),
        [ServerError.GarrisonLimitExceeded] = new(InfoPopup, "text_error_garrison_present"),
        [ServerError.KingdomTooYoung] = new(InfoPopup, "text_error_kingdom_young"),
        [ServerError.KingdomFull] = new(InfoPopup, "text_error_kingdom_full"),
        [ServerError.StorageFull] = new(ErrorPopup, "text_loader_error_storage_full"),
        [ServerError.TryAgainError] = new(InfoPopup, "text_error_tryagain"),
        [ServerError.NotCompleted] = new(InfoPopup, "text_error_notcompleted"),
        [ServerError.IsALeader] = new(InfoPopup, "text_error_isaleader"),
    };

    /// <summary>
    /// Must mirror OnDisabled: a handler left subscribed would be added again at the next enabling,
    /// and each refusal would then be shown twice.
    /// </summary>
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

    /// <summary>
    /// The first rule that fits wins, so the order matters. Rules about a method stand before the
    /// table and override it: MissingPermission from HelpAlly gives "text_error_no_help", though
    /// the table holds "text_error_permission" for that code.
    /// </summary>
    public static ErrorInfo PrepareErrorInfo(ResponseHandler.Error error)
    {
        // Has to come first: otherwise a lost connection during ApplicationAccept would be
        // reported as a missing application.
        if (IsSilent(error)) return ignored;
        if (IsOneOf(error, ServerMethods.Guilds.ApplicationAccept, ServerMethods.Guilds.ApplicationCancel, ServerMethods.Guilds.ApplicationReject))
            return new(Notification, "text_error_no_application");
        if (error.ServerError == ServerError.NoLongerInvited) return new(Notification, "text_error_no_invite");
        if (IsOneOf(error, ServerMethods.Guilds.HelpAlly)) return new(Notification, "text_error_no_help");
        if (IsOneOf(error, ServerMethods.User.GetByName, ServerMethods.User.GetById)) return new(Notification, "text_error_no_user");
        if (IsOneOf(error, ServerMethods.User.CheckNameValid)) return ignored;
        // Method and code must both match here. Other refusals of the same method go on to the
        // table.
        if (IsOneOf(error, ServerMethods.User.LinkFromFB) && error.ServerError == ServerError.UserDoesNotExist) return ignored;
        if (IsOneOf(error, ServerMethods.Expeditions.Start) && error.ServerError == ServerError.NoMonster) return new(Notification, "text_error_no_monster");
        // This text depends on the cooldown at the moment of the error, so it can't stand in the
        // static table.
        if (error.ServerError == ServerError.JoiningBlocked)
            return new(Notification, LocalizationHandler.GetGuildCooldownError(GuildManager.Instance.GuildJoinCooldown));
        // A dictionary throws on a null key, so a missing code is replaced before the lookup.
        return infos.GetValueOrDefault(error.ServerError ?? "") ?? new(ErrorPopup);
    }

    /// <summary>
    /// The last line binds as one condition, since &amp;&amp; goes before ||: an unauthorized
    /// request is silent unless it was the login itself, whose refusal the player gets to see.
    /// User.Create is silent whatever the code.
    /// </summary>
    static bool IsSilent(ResponseHandler.Error error) =>
        error.IsNetworkError
        || error.RequestCode is RequestCodeServerDead or RequestCodeTutorialMock
        || silentErrors.Contains(error.ServerError ?? "")
        || IsOneOf(error, ServerMethods.User.Create)
        || error.RequestCode == RequestCodeUnauthorized && !IsOneOf(error, ServerMethods.User.Login);

    /// <summary>
    /// Compares method codes only, and is true at the first match. The span parameter lets callers
    /// list several methods without an array for each call.
    /// </summary>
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
        // The sound belongs to all types but Ignore, so it is played once here and not in the
        // branches.
        if (info.type != Ignore) SoundHandler.Instance.PlayOnce("no");
        // The prefix alone tells an id from a finished text. "text_error_no_guild" is looked up,
        // while a cooldown message is shown as it came, so a finished text must not begin with
        // "text_".
        var text = info.text.StartsWith("text_") ? LocalizationManager.GetText(info.text) : info.text;
        if (info.type == Notification) GameNotificationController.Instance?.ShowNew(new(text: text));
        else if (info.type == InfoPopup) CommonWindows.Tell(null, "", text: text);
        else if (info.type == ErrorPopup) ShowCode(text, error.ToPublicString());
    }

    static void ShowCode(string text, string code) => WindowController.Instance.ForceOpen(null, Window.Type.GenericResponseError,
        data: new GenericResponseErrorWindow.Data(LocalizationManager.GetText("text_error_title"), text, code));

    /// <summary>Something that nobody waits for any more was refused.</summary>
    static void MessageReceived(ServerMessage message)
    {
        // The checks run from left to right: data is parsed only for the error topic, and the name
        // is read only after parsing succeeded. Any other message is passed over without a word.
        if (Topics.Error.Fits(message.channel, message.topic)
            && JsonUtils.TryParse<ResponseHandler.ServerError>(message.data, out var refusal) && refusal.name == ServerError.InvalidRequest)
            GameNotificationController.Instance?.ShowNew(new(text: LocalizationManager.GetText("text_error_parameters")));
    }
}
