/*
 * Builds the data of the generic popup and opens it through the window controller. The public
 * methods supply the wording, Tell, TellId and Ask add the usual buttons, and Open hands the
 * result on. Questions return nothing: the answer arrives as a call of the confirm action,
 * possibly long after the method has returned. CommonActions builds on this and checks payment or
 * sign-in before it lets a caller's action run.
 */
namespace Ostrevalde.Game.Ui;

/// <summary>Questions and notices that many windows need.</summary>
public static class CommonWindows
{
    /// <summary>
    /// Shared by all notices from Tell and TellId, so it must not carry an action or state that
    /// belongs to one of them.
    /// </summary>
    static readonly GenericPopupWindow.ButtonWrapper okay = new("button_okay");

    public static void ShowUnderConstruction(Window? origin) => Tell(origin, "Under construction", "Come back later!");
    public static void ShowSocialLoginError(Window? origin) => Open(origin, new() { descriptionId = "text_fb_login_error", actionList = [new("button_confirm")] });
    public static void ShowCantAfford(Window? origin) => TellId(origin, "text_not_enough_resources");
    public static void ShowGuildApplicationsInfo(Window? origin) =>
        Tell(origin, "Applications Info ", "Only rank 4 members and leader can view the Guild's applications and see the applicant's information.");
    public static void ShowGuildRequiredInfo(Window? origin) => Tell(origin, "Guild required", "You need to be in a guild to access this action!");
    public static void ShowTargetOutOfRangePopup(Window? origin) => Tell(origin, "Target too far", "You can't send your armies so far!");
    public static void ShowRequiredBuildingUnderConstruction(Window? origin) =>
        Tell(origin, "Under construction", "Required building is under construction, please wait until it is finished.");

    public static void ShowTargetShieldedPopup(Window? origin) => UnlessBusy(() => Tell(origin, "Target shielded", "You cant start this action against a shielded opponent!"));
    public static void ShowExpeditionsMaxedPopup(Window? origin) => UnlessBusy(() => TellId(origin, "text_expeditions_at_limit"));

    /// <summary>
    /// If the controller is busy, the question is dropped and confirm isn't called, so the action
    /// that would break the shield doesn't start either.
    /// </summary>
    public static void ShowConfirmShieldLossPopup(Window? origin, Action confirm) => UnlessBusy(() =>
        Ask(origin, new() { title = "You are shielded", description = "Starting this action will break your active shield!" }, confirm));

    public static void ShowDeleteMessagesConfirmation(Window? origin, Action? confirm) =>
        Ask(origin, new() { title = "Delete messages", description = "Do you want to delete all read messages in this category?" }, confirm);

    public static void ShowRelocateComplicationsConfirmation(Window? origin, Action? confirm) =>
        Ask(origin, new() { title = "Relocation", descriptionId = "text_relocation_warning" }, confirm);

    /// <summary>
    /// Unlike ShowCantAfford, this offers a way out: the second button opens the shop with the same
    /// origin as the popup.
    /// </summary>
    public static void ShowCantAffordHard(Window? origin) => Open(origin, new()
    {
        descriptionId = "text_not_enough_hard",
        actionList = [new("button_cancel", style: Red), new("text_button_shop", () => WindowController.Instance.ForceOpen(origin, Window.Type.Shop), Gold)],
    });

    /// <summary>
    /// Doesn't check whether the player can pay; AttemptCurrencySpend does that beforehand.
    /// </summary>
    public static void ShowCurrencySpendConfirmation(Window? origin, ItemStack? cost, Action confirm)
    {
        // Without a cost, or with confirmations switched off, confirm runs at once, before this
        // method returns. Callers must be ready for both the immediate and the later call.
        if (cost is null || !AppOptions.SpendConfirmationPopups)
        {
            confirm();
            return;
        }
        // The ignore option is the reverse of the setting, hence the negation both ways. Ticking
        // it sets SpendConfirmationPopups to false, and the next call takes the short path above.
        Ask(origin, new()
        {
            title = "Confirmation",
            description = $"Are you sure you want to spend {cost.quantity} {ResourceHandler.Instance.GetItemTextTag(cost.id)}?",
            ignoreOptionVisible = true,
            ignoreOptionGetter = () => !AppOptions.SpendConfirmationPopups,
            ignoreOptionSetter = ignored => AppOptions.SpendConfirmationPopups = !ignored,
        }, confirm, Purple);
    }

    /// <summary>
    /// The operation may be null: the shares then come from the default arm, and the popup gets no
    /// closeCheck. Otherwise closeCheck follows IsFinished, as there is nothing left to cancel once
    /// the operation is done.
    /// </summary>
    public static void ShowOperationCancelConfirmation(Window? origin, IOperation? operation, Action confirm)
    {
        var (title, resources, items) = GetCancelShares(operation);
        // The shares say what is returned, the text what is lost. Items at 30 read "and 70%
        // items", and 0 still reads "and 100% items"; only a negative share, such as -1, leaves
        // the phrase out.
        var itemPart = items >= 0 ? $" and {100 - items}% items" : "";
        Open(origin, new()
        {
            title = title,
            description = $"You will lose {100 - resources}% resources{itemPart} spent if you cancel this operation. Cancel anyway?",
            actionList = [new("button_no", style: Red), new("button_yes", confirm, Blue)],
            closeCheck = operation is null ? null : () => operation.IsFinished,
        });
    }

    /// <summary>The title, and what comes back of resources and items in percent; a negative one is not spoken of.</summary>
    static (string Title, int Resources, int Items) GetCancelShares(IOperation? operation) => operation?.GetTimeSkipTarget() switch
    {
        TimeSkipTarget.Building => ("Construction cancel", BuildingManager.Instance.GetCancelResourceReturnPercent(), BuildingManager.Instance.GetCancelItemReturnPercent()),
        TimeSkipTarget.Research => ("Research cancel", ResearchManager.Instance.GetCancelResourceReturnPercent(), ResearchManager.Instance.GetCancelItemReturnPercent()),
        TimeSkipTarget.TroopTrain or TimeSkipTarget.TrapTrain => ("Training cancel", UnitManager.Instance.GetCancelCostReturnPercent(), -1),
        TimeSkipTarget.TroopHeal or TimeSkipTarget.TrapHeal => ("Healing cancel", UnitManager.Instance.GetCancelCostReturnPercent(), -1),
        _ => ("Operation cancel", 50, -1),
    };

    /// <summary>
    /// Takes finished texts, whereas TellId takes an id for the popup to resolve.
    /// </summary>
    static void Tell(Window? origin, string title, string text) => Open(origin, new() { title = title, description = text, actionList = [okay] });
    static void TellId(Window? origin, string textId) => Open(origin, new() { descriptionId = textId, actionList = [okay] });

    /// <summary>
    /// Replaces the question's actionList, so buttons set by the caller would be lost. Cancel
    /// carries no action; confirm hangs on the second button alone, and a null one leaves that
    /// button without an action.
    /// </summary>
    static void Ask(Window? origin, GenericPopupWindow.Data question, Action? confirm, ButtonStyleType style = Green)
    {
        question.actionList = [new("button_cancel", style: Red), new("button_confirm", confirm, style)];
        Open(origin, question);
    }

    static void Open(Window? origin, GenericPopupWindow.Data data) => WindowController.Instance.ForceOpen(origin, Window.Type.GenericPopup, data: data);

    /// <summary>
    /// Looks at the controller once, at the time of the call. What isn't shown then is dropped, not
    /// queued.
    /// </summary>
    static void UnlessBusy(Action show)
    {
        if (!WindowController.Instance.IsBusy) show();
    }
}

/// <summary>
/// Gates before an action: each either lets it run or opens a popup that says why not.
/// </summary>
public static class CommonActions
{
    /// <summary>Runs the action if the player can pay and, where he wants to be asked, agrees. The action itself spends.</summary>
    public static void AttemptCurrencySpend(Window? origin, ItemStack? cost, Action action)
    {
        // A null cost counts as payable and runs without a question. When the player lacks the
        // item, hard currency leads to the popup with the shop button, and anything else to a
        // plain notice.
        if (cost is null || InventoryManager.Instance.HasItem(cost)) CommonWindows.ShowCurrencySpendConfirmation(origin, cost, action);
        else if (cost.id == GameConstants.HardCurrencyId) CommonWindows.ShowCantAffordHard(origin);
        else CommonWindows.ShowCantAfford(origin);
    }

    /// <summary>Lets the player choose another name, for the price of new papers.</summary>
    public static void EditPlayerName(Window? origin) => WindowController.Instance.ForceOpen(origin, Window.Type.PricedEdit, data: new PricedEditWindow.Data
    {
        titleText = "text_player_edit_name",
        infoText = "text_player_edit_name_rules",
        infoParams = [$"{GameConstants.MinUserNameLength}", $"{GameConstants.MaxUserNameLength}"],
        initialValue = UserManager.Instance.UserName ?? "",
        characterLimit = GameConstants.MaxUserNameLength,
        price = new(GameConstants.ItemChangeName, 1),
        validateCallback = name => new NameChangeValidateOp(name),
        submitCallback = UserProfileManager.Instance.ChangeName,
    });

    /// <summary>Runs the action once the player is known to the social login.</summary>
    public static void LoginFacebook(Window origin, Action action) => origin.Run(SignIn(origin, action));

    /// <summary>
    /// Runs as a coroutine on the origin window, which therefore can't be null here, unlike in the
    /// popup methods. A player already signed in skips the login and the wait.
    /// </summary>
    static IEnumerator<Wait> SignIn(Window origin, Action action)
    {
        var social = FacebookManager.Instance;
        if (!IsSignedIn(social))
        {
            social.Login();
            yield return Wait.Until(() => !social.IsLoggingIn);
        }
        // The end of the wait says only that the login is over, not that it succeeded, so the
        // state is checked again. A login broken off by the player ends in the error popup.
        if (IsSignedIn(social)) action();
        else CommonWindows.ShowSocialLoginError(origin);
    }

    /// <summary>
    /// Being logged in isn't enough: without an access token the player counts as signed out, and
    /// SignIn starts the login again.
    /// </summary>
    static bool IsSignedIn(FacebookManager social) => social.IsLoggedIn && !string.IsNullOrEmpty(social.GetAccessToken());
}
