using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Session;

sealed class AccountScenes : ISceneFile
{
    static readonly UserOwn player = new()
    {
        _id = "me", name = "Maren of the Old Toll Road", lvl = 12,
        experience = 1480, race = GameConstants.RaceHuman
    };

    public void Add()
    {
        Scenes.Add("start", () => GameStart.Begin(World.Current));
        Scenes.Add("account, new", () => Open(Window.Type.CreateUser));
        Scenes.Add("account, restore", () => Open(Window.Type.AccountRestore));
        Scenes.Add("account, choice", () => Open(Window.Type.AccountMigration, Choice()));
        Scenes.Add("account, sign in", () => SignIn(""));
        Scenes.Add("account, secret word missing", () => SignIn("maren"));
        Scenes.Add("profile", () => Open(Window.Type.UserProfile));
        Scenes.Add("profile, another name", Rename);
        Scenes.Add("level up", () => Open(Window.Type.UserLevelUp, new UserLevelUpWindow.Data(11, 12)));
        Scenes.Add("rating", () => Open(Window.Type.Rater));
        Scenes.Add("options", () => MainScenes.Open(Window.Type.Options));
    }

    static AccountMigrationWindow.Data Choice() =>
        new(new(AccountMigrationResult.State.ActionNeeded, AccountMigrationResult.Operation.Link)
        {
            accChoices = [new("a", "Maren", 1735689600000, 1, new(812_400, 90_000, 120_000, 240_000, 12_000, 0)),
                new("b", "Sir Edric the Unexpectedly Punctual", -1, 2, null)],
        });

    static void SignIn(string knownAs)
    {
        MainScreen.Build(World.Current);
        FacebookManager.Instance.Login(knownAs);
    }

    // Without papers they are bought on the way.
    static void Rename()
    {
        ContentHandler.Instance.storeContent.hardItems = [
            new(1, GameConstants.ItemChangeName, new(GameConstants.HardCurrencyId, 100), ItemCategory.Special)];
        Open(Window.Type.UserProfile);
        CommonActions.EditPlayerName(null);
    }

    static void Open(Window.Type type, Window.IData? data = null)
    {
        MainScreen.Build(World.Current);
        _ = UserProfileManager.Instance;
        var content = ContentHandler.Instance;
        content.otherContent.playerLevels = [new() { player_lvl = 13, player_exp_needed = 2400 }];
        content.otherContent.raterRewards = [new("hard_currency", 100), new("speedup_10m", 5)];
        content.heroContent.levels = [new(24, 12, 0)];
        UserManager.Instance.SetTutorialUser(player);
        WindowController.Instance.ForceOpen(null, type, data: data);
    }
}
