using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Session;

/// <param name="fbToken">The social login's access token.</param>
/// <param name="selectedLinkOption">The account that the player chose to keep.</param>
public sealed record AccountLinkParams(string? fbToken, int? selectedLinkOption = null);

public sealed record AccountMigrationResult(AccountMigrationResult.State resultState, AccountMigrationResult.Operation op)
{
    public enum State { Success, Error, ErrorNothingToRestore, ActionNeeded }
    public enum Operation { Link, Restore }

    public LinkedAccountInfo[] accChoices { get; init; } = [];

    /// <summary>Another account is in force now.</summary>
    public bool reloginRequired { get; init; }
    public ItemStack? reward { get; init; }
}

/// <summary>Ties the account of this computer to a social login, so that it can be found again elsewhere.</summary>
public sealed class AccountMigrationKeeper : Component
{
    static UserManager Users => UserManager.Instance;

    public static readonly Event<AccountMigrationResult> OperationFinishedEvent = new();

    public bool IsAccountLinked => Users.GetCachedUserInfo() is { fb.Length: > 0 };

    public void LinkAccount(AccountLinkParams link) =>
        Ask(ServerMethods.User.LinkToFB,
            new(link.fbToken ?? "", Users.currentUser?.login ?? "", Users.currentUser?.password ?? "",
                link.selectedLinkOption),
            answer => AccountLinked(answer, isChoice: link.selectedLinkOption is not null),
            _ => LinkFailed());

    public void RestoreAccount(AccountLinkParams link) =>
        Ask(ServerMethods.User.LinkFromFB, new(link.fbToken ?? ""), AccountRestored, RestoreFailed);
    public void DebugUnlinkAcc(AccountLinkParams link) =>
        Ask(ServerMethods.User.DebugUnlinkFromFB, new(link.fbToken ?? ""),
            () => Users.Logout(SessionMaintainer.LogoutReasonMigration));

    void AccountLinked(LinkResponse answer, bool isChoice)
    {
        var conflicts = answer.conflicts ?? [];
        var reward = answer.hard is { } hard ? new ItemStack(GameConstants.HardCurrencyId, hard) : null;
        // Counts as linked until the next own record says so.
        if (Users.GetCachedUserInfo() is { } own) own.fb = "dummy";
        if (reward is not null) InventoryManager.Instance.AddItem(reward);
        Finish(new(conflicts.Length > 0 ? AccountMigrationResult.State.ActionNeeded
            : AccountMigrationResult.State.Success, AccountMigrationResult.Operation.Link)
        {
            accChoices = conflicts,
            reward = reward,
            reloginRequired = isChoice,
        });
        if (!isChoice) Users.LoadUserInfo();
    }

    static void LinkFailed()
    {
        // Next time he is asked again who he is: the name may be another player's.
        FacebookManager.Instance.Logout();
        Finish(new(AccountMigrationResult.State.Error, AccountMigrationResult.Operation.Link));
    }

    void AccountRestored(CredentialsResponse account)
    {
        if (string.IsNullOrEmpty(account.login) || string.IsNullOrEmpty(account.password)) return;
        Users.SetCurrentUserCredentials(account.login, account.password);
        Finish(new(AccountMigrationResult.State.Success,
            AccountMigrationResult.Operation.Restore) { reloginRequired = true });
    }

    static void RestoreFailed(ResponseHandler.Error error)
    {
        var isUnknown = error.ServerError == ServerError.UserDoesNotExist;
        Finish(new(isUnknown ? AccountMigrationResult.State.ErrorNothingToRestore : AccountMigrationResult.State.Error,
            AccountMigrationResult.Operation.Restore));
    }

    static void Finish(AccountMigrationResult result) => OperationFinishedEvent.Invoke(result);
}
