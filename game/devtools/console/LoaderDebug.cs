using Ostrevalde.Game.Content;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Devtools;

/// <summary>The start screen's panel: the accounts used here, the servers, and what is kept of the content.</summary>
public sealed class LoaderDebug : View
{
    const int AboveTheStartScreen = 1210;
    const float Width = 480;

    enum Section { None, Accounts, Servers, Others }

    Section section = Section.Accounts;
    bool showingCreateAcc;
    string createAccName = "", createAccRace = "", createAccError = "";
    UserManager.UserLoginInfo? userInfoToForget, userInfoToCopy;

    static UserManager Users => UserManager.Instance;
    static ContentHandler Content => ContentHandler.Instance;

    protected override Component Build(Layout ui) => ui.Night([ui.Tool(OnGUI)]).Pinned(Pin.At(0, 0, Grid.Unit));

    protected override void OnAdded()
    {
        Object.Add(new Canvas(AboveTheStartScreen));
        IsActive = false;
    }

    protected override void OnEnabled() => Follow(UserManager.UserCreateFinishedEvent, CreateUserFinished);

    public void OnGUI(IGui gui)
    {
        if (!Loader.Exists) IsActive = false;
        if (!AppInitializer.Initialized) return;
        using var column = gui.Column(Width);
        using (gui.Row())
            foreach (var other in new[] { Section.Accounts, Section.Servers, Section.Others })
                if (gui.Button($"{other}")) section = section == other ? Section.None : other;
        if (section == Section.Accounts) DrawAccounts(gui);
        if (section == Section.Servers) DrawServers(gui);
        if (section == Section.Others && gui.Button("Clear content cache")) Content.ClearCache();
    }

    void CreateUserFinished(bool success, ResponseHandler.Error? error)
    {
        showingCreateAcc &= !success;
        createAccError = error?.ToFullString() ?? "";
    }

    void RefreshLoader() => World.Stage.Object.GetBelow<Loader>()?.Refresh();

    void DrawAccounts(IGui gui)
    {
        if (showingCreateAcc)
        {
            DrawCreateAccount(gui);
            return;
        }
        gui.Box("Accounts");
        foreach (var user in Users.debugLoginHistory.Where(user => user.IsValid).ToArray()) DrawAccount(gui, user);
        if (gui.Button("Clear user"))
        {
            Users.DebugClearSavedUser();
            RefreshLoader();
        }
        if (gui.Button("Paste from clipboard") && AccountClipboard.Paste() is { } pasted) Users.SaveUserInHistory(pasted);
        if (gui.Button("Create user"))
        {
            createAccError = "";
            showingCreateAcc = true;
        }
    }

    void DrawAccount(IGui gui, UserManager.UserLoginInfo user)
    {
        if (IsConfirmed(gui, user, ref userInfoToForget, $"Forget {user.name}?", "Forget"))
            Users.RemoveUserFromHistory(user);
        if (IsConfirmed(gui, user, ref userInfoToCopy, $"Copy login and password of {user.name} for a minute?", "Copy"))
            AccountClipboard.Copy(this, user);
        if (user == userInfoToForget || user == userInfoToCopy) return;
        using var row = gui.Row();
        var isCurrent = user.login == Users.UserLogin;
        var isElsewhere = user.serverAddress != "" && user.serverAddress != ServerManager.CurrentServer.address;
        var tone = isCurrent ? Tone.Good : isElsewhere ? Tone.Bad : Tone.Plain;
        if (gui.Button($"({user.name})\n{user.serverAddress}", tone: tone))
        {
            Users.currentUser = user.Copy();
            RefreshLoader();
        }
        gui.Space();
        if (gui.Button("Copy")) userInfoToCopy = user;
        if (gui.Button("Forget")) userInfoToForget = user;
    }

    static bool IsConfirmed(
        IGui gui, UserManager.UserLoginInfo user, ref UserManager.UserLoginInfo? awaiting, string question, string yes)
    {
        if (user != awaiting) return false;
        gui.Box(question, Tone.Bad);
        using var row = gui.Row();
        var isRefused = gui.Button("Cancel");
        var isConfirmed = gui.Button(yes);
        if (isRefused || isConfirmed) awaiting = null;
        return isConfirmed;
    }

    void DrawCreateAccount(IGui gui)
    {
        gui.Box("Name");
        createAccName = gui.Field(createAccName);
        gui.Box("Race");
        using (gui.Row())
            foreach (var race in Content.otherContent.races)
                if (gui.Choice(race.race, race.race == createAccRace)) createAccRace = race.race;
        gui.Space(15);
        if (Users.IsWorking) gui.Box("Working");
        else if (gui.Button("Create", enabled: createAccName != "" && createAccRace != ""))
            Users.CreateUser(createAccName, createAccRace);
        if (createAccError != "") gui.Box($"Error! {createAccError}", Tone.Bad);
        gui.Space(15);
        if (gui.Button("Cancel")) showingCreateAcc = false;
    }

    static void DrawServers(IGui gui)
    {
        gui.Box("Servers");
        foreach (var server in ServerManager.Servers) DrawServer(gui, server);
    }

    static void DrawServer(IGui gui, ServerManager.ServerInfo server)
    {
        using var row = gui.Row();
        gui.Box($"{server.name}\n{server.address}");
        if (server == ServerManager.CurrentServer) gui.Box("Current", Tone.Good);
        else if (gui.Button("Pick")) Pick(server);
        var tone = server.lastPingResult switch { true => Tone.Good, false => Tone.Bad, _ => Tone.Plain };
        if (gui.Button($"Ping\n{server.lastPingResult}", tone: tone))
            ServerManager.PingServer(server.name, ServerMethods.Other.Time.address);
    }

    static void Pick(ServerManager.ServerInfo server)
    {
        ServerManager.SetCurrentServer(server.name);
        Content.ClearCache();
        Users.AutoLogin = false;
        RequestQueue.SetServerAddress(server.address);
    }
}
