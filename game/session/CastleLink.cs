namespace Ostrevalde.Game.Session;

public static class CastleLink
{
    static AccountMigrationKeeper Migration => UserManager.Instance.AccountMigration;

    extension(CommonActions)
    {
        /// <summary>Ties the castle to the player's social login.</summary>
        /// <param name="knownAs">His name there, if all he lacks is a secret word.</param>
        public static void LinkCastle(Window origin, string knownAs = "") => CommonActions.LoginFacebook(origin,
            () => Migration.LinkAccount(new(FacebookManager.Instance.GetAccessToken())), knownAs);
    }
}
