/*
 * Registers the core windows and list rows with WindowTable. Add creates none of them: each entry
 * is a function that makes a new object whenever it is called, so no state carries over from one
 * to the next.
 */
namespace Ostrevalde.Game.Core;

sealed class CoreWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.CreateUser, () => new UserCreateWindow());
        WindowTable.Add(Window.Type.AccountRestore, () => new AccountRestoreWindow());
        WindowTable.Add(Window.Type.AccountMigration, () => new AccountMigrationWindow());
        WindowTable.Add(Window.Type.UserProfile, () => new UserProfileWindow());
        WindowTable.Add(Window.Type.UserLevelUp, () => new UserLevelUpWindow());
        WindowTable.Add(Window.Type.Options, () => new OptionsWindow());
        WindowTable.Add(Window.Type.Rater, () => new RaterWindow());

        // Rows are registered by a text id instead of a Window.Type, so a misspelt id is not
        // caught by the compiler.
        WindowTable.AddRow("account_migration_entry", () => new AccountMigrationEntry());
        WindowTable.AddRow("simple_stat_entry", () => new SimpleStatEntry());
    }
}
