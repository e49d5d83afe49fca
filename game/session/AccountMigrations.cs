namespace Ostrevalde.Game.Session;

public static class AccountMigrations
{
    extension(UserManager users)
    {
        /// <summary>Made when it is first needed.</summary>
        public AccountMigrationKeeper AccountMigration =>
            users.Object.Get<AccountMigrationKeeper>() ?? users.Object.Add<AccountMigrationKeeper>();
    }
}
