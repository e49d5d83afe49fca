using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Tutorial;

namespace Ostrevalde.Game.Session;

/// <summary>The console's page about the account, the session, and what this computer keeps.</summary>
public sealed class AccountInfoSubWindow : DebugSubWindow
{
    string name = "", otherUserId = "", otherUserName = "";
    bool isCopying, isVersionDetailed, isClearingCache, isResetting;

    static UserManager Users => UserManager.Instance;
    static UserProfileManager Profile => UserProfileManager.Instance;
    static UserInfoCache Others => UserInfoCache.Instance;
    static ContentHandler Content => ContentHandler.Instance;

    public override string Name => "Account";

    protected override void OnEnabled()
    {
        TakeName();
        Follow([UserManager.UserLoggedInEvent, UserManager.UserInfoRefreshedEvent], TakeName);
    }

    public override void OnGUI(IGui gui)
    {
        if (Users.IsWorking) gui.Box("Working ... ");
        else if (Users.IsTutorialUser) DrawTutorial(gui);
        else if (!Users.IsUserLoggedIn) gui.Box("User isnt logged in");
        else DrawAccount(gui);
    }

    static void DrawTutorial(IGui gui)
    {
        if (gui.Button("Reset tutorial")) TutorialManager.ResetSaveState();
    }

    void TakeName() => name = Users.UserName ?? "";
    void TakeName(UserOwn user) => name = user.name;

    void DrawAccount(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column()) DrawSession(gui);
        using (gui.Column()) DrawPlayers(gui);
        using (gui.Column()) DrawKept(gui);
    }

    void DrawSession(IGui gui)
    {
        gui.Box("Logged in as:");
        gui.Copyable($"Login: {Users.UserLogin}");
        gui.Copyable($"Name: {Users.UserName}");
        gui.Copyable($"Id: {Users.UserId}");
        if (gui.Confirmed(ref isCopying, "Copy acc details", "Copy login and password for a minute?"))
            AccountClipboard.Copy(this, Users.currentUser!);
        gui.Box($"Token expires in: {FormatHelper.FormatTimeFull(Users.GetSecondsUntilSessionExpiration())}");
        if (gui.Button($"Autologin: {Users.AutoLogin}")) Users.AutoLogin = !Users.AutoLogin;
        using (gui.Row())
        {
            if (gui.Button("Log out")) Users.Logout("demand");
            if (gui.Button("Log out and forget user")) Forget();
        }
        if (Users.GetCachedUserInfo() is { } user) gui.Box($"Race: {user.race}");
        gui.Space(20);
        if (gui.Button("Sim restart")) ServerManager.MarkServerRestarting(GameTime.UtcNow.AddSeconds(10));
    }

    static void Forget()
    {
        Users.Logout("demand");
        Users.DebugClearSavedUser();
    }

    void DrawPlayers(IGui gui)
    {
        if (Profile.IsWorking) gui.Box("Working...");
        else
        {
            if (gui.Button("Load current user info")) Users.LoadUserInfo();
            gui.Space(20);
            gui.Box("Name");
            name = gui.Field(name);
            if (gui.Button("Change name", enabled: name != Users.UserName)) Profile.ChangeName(name);
        }
        gui.Space(20);
        gui.Box("Other user info");
        otherUserId = gui.Field(otherUserId);
        if (gui.Button("Get user info by id", enabled: otherUserId != "")) Others.LoadInfoById(otherUserId);
        DrawPlayer(gui, Others.GetInfoById(otherUserId, loadIfMissing: false));
        gui.Space(20);
        otherUserName = gui.Field(otherUserName);
        if (gui.Button("Get user info by name", enabled: otherUserName != "")) Others.LoadInfoByName(otherUserName);
        DrawPlayer(gui, Others.GetInfoByName(otherUserName, loadIfMissing: false));
    }

    static void DrawPlayer(IGui gui, UserInfo? player)
    {
        if (player is not null) gui.Box(DebugJson.Write(player));
    }

    void DrawKept(IGui gui)
    {
        if (Content.IsWorking) gui.Box("Getting content");
        else DrawContent(gui);
        gui.Space(20);
        gui.Box($"Current server time: {GameTime.UtcNow.ToPreciseString()}");
        if (gui.Button($"Time offset: {GameTime.Offset.TotalMilliseconds}")) GameTimeSynchronizer.Instance.Sync();
        gui.Space(50);
        if (!gui.Confirmed(ref isResetting, "Reset prefs and exit", "Really reset prefs?")) return;
        World.Host.Settings.Clear();
        Users.ForgetAccount();
        World.Host.Quit();
    }

    void DrawContent(IGui gui)
    {
        if (isVersionDetailed) using (gui.Scroll()) DrawVersion(gui, $"Content version:\n{Content.GetDetailedVersion()}");
        else DrawVersion(gui, $"Content version: {Content.GetVersion()}");
        gui.Space(20);
        if (gui.Confirmed(ref isClearingCache, "Clear content cache", "Really clear cache?")) Content.ClearCache();
    }

    void DrawVersion(IGui gui, string version) => gui.Toggle(ref isVersionDetailed, version, version);
}
