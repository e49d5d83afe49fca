namespace Ostrevalde.Game.Session;

/// <summary>Says why a session has ended, and leads back to the start screen.</summary>
static class LogoutPopup
{
    const int Channel = 1;
    static GenericPopupWindow.Data? shown;

    static WindowController Windows => WindowController.Instance;

    /// <param name="addition">What else the player should know: the id of a text.</param>
    public static void Show(string reason, string? addition = null)
    {
        // The start screen shows errors itself.
        if (Loader.Exists || !WindowController.HasInstance) return;
        var (title, description) = Texts(reason);
        // An earlier one must not bring the start screen up as it closes.
        shown?.closeAction = null;
        Windows.ForceCloseAll(Window.Type.GenericPopup);
        Windows.ForceOpen(null, Window.Type.GenericPopup, Channel, shown = new GenericPopupWindow.Data
        {
            title = LocalizationManager.GetText("text_logout_title_" + title),
            description = LocalizationManager.GetText("text_logout_" + description)
                + (addition is null ? "" : " " + LocalizationManager.GetText(addition)),
            actionList = [new("button_okay")],
            closeButtonEnabled = false,
            closeAction = reason == SessionMaintainer.LogoutReasonVersionClient && OperatorPages.Update is not null
                ? () => Update(reason) : Restart,
        });
    }

    static (string Title, string Description) Texts(string reason) => reason switch
    {
        SessionMaintainer.LogoutReasonTokenExpired or SessionMaintainer.LogoutReasonPerksInvalid =>
            ("session_expired", "session_expired"),
        SessionMaintainer.LogoutReasonVersionServer or SessionMaintainer.LogoutReasonVersionContent =>
            ("content_update", "content_update"),
        SessionMaintainer.LogoutReasonServerDead => ("con_dead", "con_dead"),
        SessionMaintainer.LogoutReasonVersionClient => ("client_update", "client_update"),
        SessionMaintainer.LogoutReasonMaintenance => ("maintenance", "maintenance"),
        SessionMaintainer.LogoutReasonMigration => ("acc_migrated", "acc_migrated"),
        _ => ("con_dead", "con_lost"),
    };

    static void Restart()
    {
        Loader.Create();
        Windows.ForceOpen(null, Window.Type.TownMap);
    }

    // Stays until the game is updated.
    static void Update(string reason)
    {
        VersionManager.OpenUpdatePage();
        Show(reason);
    }
}
