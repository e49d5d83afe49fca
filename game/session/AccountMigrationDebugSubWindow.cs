using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Session;

/// <summary>The console's page about the social login and the account that hangs on it.</summary>
public sealed class AccountMigrationDebugSubWindow : DebugSubWindow
{
    LinkedAccountInfo[] accounts = [];
    int? selectedAccount;

    static UserManager Users => UserManager.Instance;
    static AccountMigrationKeeper Migration => Users.AccountMigration;
    static FacebookManager Social => FacebookManager.Instance;

    public override string Name => "Migration";

    static string? Token => Social.IsLoggedIn ? Social.GetAccessToken() : null;

    protected override void OnEnabled() => Follow(AccountMigrationKeeper.OperationFinishedEvent, Finished);

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column()) DrawMigration(gui);
        using (gui.Column()) DrawLogin(gui);
    }

    void Finished(AccountMigrationResult result)
    {
        accounts = result.accChoices;
        selectedAccount = null;
    }

    void DrawMigration(IGui gui)
    {
        gui.Box($"Linked: {Migration.IsAccountLinked}");
        gui.Space(20);
        if (accounts.Length > 0) DrawChoice(gui);
        else if (!Users.IsUserLoggedIn || Users.IsTutorialUser)
        {
            gui.Box("Connecting new acc");
            if (gui.Button("Link from", enabled: Token is not null)) Migration.RestoreAccount(new(Token));
        }
        else
        {
            gui.Box("Connecting existing acc");
            if (gui.Button("Link to", enabled: Token is not null)) Migration.LinkAccount(new(Token));
        }
    }

    void DrawChoice(IGui gui)
    {
        gui.Box("Choose linked account to keep");
        using (gui.Row())
            foreach (var account in accounts.Take(2)) DrawAccount(gui, account);
        var canConfirm = selectedAccount is not null && Token is not null;
        if (gui.Button("Confirm chosen acc", enabled: canConfirm)) Migration.LinkAccount(new(Token, selectedAccount));
    }

    void DrawAccount(IGui gui, LinkedAccountInfo account)
    {
        using var column = gui.Column();
        gui.Box(DebugJson.Write(account), account.select == selectedAccount ? Tone.Good : Tone.Plain);
        if (gui.Button("Select")) selectedAccount = account.select;
    }

    static void DrawLogin(IGui gui)
    {
        gui.Box("Social login");
        gui.Box($"Logged in:{Social.IsLoggedIn}");
        using (gui.Row())
        {
            if (gui.Button("Login", enabled: !Social.IsLoggedIn)) Social.Login();
            if (gui.Button("Relogin")) Social.Login();
            if (gui.Button("Logout", enabled: Social.IsLoggedIn)) Social.Logout();
        }
        if (Token is not { } token) return;
        gui.Space(20);
        gui.Box("Access token");
        gui.Box(new string('*', token.Length));
        if (gui.Button("Debug unlink")) Migration.DebugUnlinkAcc(new(token));
    }
}
