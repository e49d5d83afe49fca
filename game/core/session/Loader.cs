/*
 * Runs the start screen as a chain of coroutines. Load initialises the app and then tries to
 * connect; EstablishConnection loads the initial data, starts a session if it may, and ends in
 * LoadMenu or CleanUp. The start button enters the same chain, or the tutorial when no account is
 * saved. Meanwhile Step shows progress, and ErrorReceived turns failed requests into messages.
 * Only one living screen is kept, in the static instance field.
 */
namespace Ostrevalde.Game.Core;

/// <summary>The start screen: gets the game ready, says what is wrong, and comes back over the running game after a logout.</summary>
public sealed partial class Loader : View, IStepped
{
    const int Order = 1200;

    static Loader? instance;

    Action? errorCloseAction;
    bool error, working;

    static SessionInitializer Session => SessionInitializer.Instance;
    static UserManager Users => UserManager.Instance;

    public static bool Exists => instance.IsAlive();

    /// <summary>Whether there has been a start screen in this run.</summary>
    public static bool WasUsed { get; private set; }

    public static Loader Create()
    {
        // A second call while a screen lives returns that one, so its error handler is not
        // subscribed twice.
        if (instance.IsAlive()) return instance;
        instance = new Layout().Make(new Loader());
        instance.Object.Add(new Canvas(Order));
        World.Current.Stage.Object.Place(instance.Object);
        return instance;
    }

    protected override void OnFirstEnabled()
    {
        ResponseHandler.ErrorEvent += ErrorReceived;
        Run(Load());
    }

    /// <summary>
    /// The event is static and would otherwise keep the destroyed screen reachable and call it on
    /// later errors.
    /// </summary>
    protected override void OnDestroyed() => ResponseHandler.ErrorEvent -= ErrorReceived;

    public void StartAction() => Run(Users.IsUserSaved ? EstablishConnection(attemptLogin: true) : StartTutorialFlow());

    /// <summary>Greets the player whose account is saved here.</summary>
    public void Refresh()
    {
        if (!Users.IsUserSaved) accLabel.Refresh("tutorial_start");
        else accLabel.RefreshExplicit(string.IsNullOrEmpty(Users.UserName) ? "Welcome back" : $"Welcome back, {Users.UserName}");
    }

    void IStepped.Step()
    {
        if (!working) return;
        workingProgress.Progress = Session.GetProgress();
        // The cast cuts off the fraction, so 0.999 shows 99% and only a full 1 shows 100%.
        workingProgress.Label.RefreshExplicit($"{(int)(Session.GetProgress() * 100)}%");
    }

    void ShowWorking(bool isWorking)
    {
        working = workingGroup.IsActive = isWorking;
        startButton.IsInteractable = !isWorking;
    }

    IEnumerator<Wait> Load()
    {
        WasUsed = true;
        yield return Wait.For(AppInitializer.Init());
        // The town brings its own music; over a running game that plays on.
        if (World.Scene == GameConstants.SceneNameLoader) SoundHandler.Instance.PlayBackground("background_start", SoundHandler.MusicFadeoutType.NONE);
        startGroup.IsActive = true;
        Refresh();
        yield return Wait.For(EstablishConnection(Users.AutoLogin));
    }

    IEnumerator<Wait> EstablishConnection(bool attemptLogin)
    {
        error = false;
        ShowWorking(true);
        Session.ResetSystemStatus();
        // Data that is already loaded is kept, so another press of the button goes straight to the
        // login.
        if (!Session.IsInitialDataReady) yield return Wait.For(Session.LoadInitialData());
        if (!Session.IsInitialDataReady)
        {
            error = true;
            ServerManager.PingServer(ServerManager.CurrentServer.name, ServerMethods.Other.Time.address);
        }
        // A login needs all four: data loaded, no session yet, the caller's wish and the session's
        // consent. With AutoLogin off, the first pass therefore stops here and leaves the player
        // at the start button.
        if (!error && !Session.IsSessionStarted && attemptLogin && Session.CanStartSession)
        {
            yield return Wait.For(Session.StartSession());
            error = !Session.IsSessionStarted;
        }
        // This tests the session and not the error flag, so a session that was already running
        // also leads on to the menu.
        if (Session.IsSessionStarted) yield return Wait.For(LoadMenu());
        else CleanUp();
        ShowWorking(false);
    }

    // Logged in without a town is worse than not logged in.
    void CleanUp()
    {
        // Read before the logout, so that the message does not depend on what logging out does to
        // the statuses.
        var contentFailed = Session.GetStatus(SessionInitializer.SubsystemType.Content) == SessionInitializer.SubsystemStatusType.Error;
        if (Session.GetStatus(SessionInitializer.SubsystemType.Login) == SessionInitializer.SubsystemStatusType.OK) Users.Logout(SessionMaintainer.LogoutReasonCleanup);
        if (contentFailed) HandleContentError();
    }

    IEnumerator<Wait> StartTutorialFlow()
    {
        // The tutorial needs the initial data but no login. If loading fails, the button stays
        // usable for another try.
        if (!Session.IsInitialDataReady) yield return Wait.For(Session.LoadInitialData());
        if (!Session.IsInitialDataReady) yield break;
        startButton.IsInteractable = false;
        Session.StartTutorialSession();
        yield return Wait.For(LoadMenu());
    }

    // Over a running game there is nothing to load.
    IEnumerator<Wait> LoadMenu()
    {
        if (World.Scene == GameConstants.SceneNameLoader)
        {
            World.LoadScene(GameConstants.SceneNameMain);
            yield return Wait.Until(() => World.Scene == GameConstants.SceneNameMain);
        }
        for (var frame = 0; frame < 3; frame++) yield return Wait.Frame;
        // Cleared before the object is destroyed, so that a call to Create from here on makes a
        // new screen instead of returning this one.
        instance = null;
        Object.Destroy();
    }

    /// <summary>
    /// The parameter hides the field of the same name. The order of the tests matters: specific
    /// causes come first, and the last branch takes what remains except a failed User.Create.
    /// </summary>
    void ErrorReceived(string handlerName, ResponseHandler.Error error)
    {
        if (error.IsCancelled) return;
        if (error.IsNetworkError) ShowError("Server could not be reached, please check your internet connection or try again later");
        else if (error.RequestCode == GameConstants.RequestCodeServerDead) ShowError("Server is unavailable at the moment, please try again later");
        else if (error.ServerError == GameConstants.ServerError.InvalidClientVersion) ShowError("Client is outdated, please update", VersionManager.OpenUpdatePage);
        else if (error.ServerError == GameConstants.ServerError.ServerMaintenance) ShowError("Server is under maintenance, please try again later");
        else if (error.MethodCode != ServerMethods.User.Create.code)
            ShowError($"Unknown error, please try again in a moment\n\n<#888>Error code: {error.ToPublicString()}</color>");
    }

    void HandleContentError()
    {
        var reason = ContentHandler.Instance.LastRefreshError;
        if (reason == ContentHandler.ErrorType.DownloadFailure) ShowError("Connection problem while loading data, please check your connection or try again later");
        else if (reason != ContentHandler.ErrorType.None)
            ShowError($"Problem while loading data, if the problem persists, please restart or try again later\nError code: {(int)reason}");
    }

    /// <param name="onClose">What the button does; without it, it only closes the message.</param>
    void ShowError(string desc, Action? onClose = null)
    {
        errorLabel.RefreshExplicit(desc);
        errorCloseAction = onClose;
        errorCloseButton.Label.Refresh(onClose is null ? "button_okay" : "text_loader_update");
        errorWindow.IsActive = true;
    }

    void ActionErrorClose()
    {
        // With an action set, the window stays open, so an outdated client keeps its update
        // message after the button is pressed.
        if (errorCloseAction is { } action) action();
        else errorWindow.IsActive = false;
    }
}
