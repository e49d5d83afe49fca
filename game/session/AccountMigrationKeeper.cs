using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Session;

/// <param name="fbToken">The social login's access token.</param>
/// <param name="selectedLinkOption">The account that the player chose to keep.</param>
public sealed record AccountLinkParams(string? fbToken, int? selectedLinkOption = null);

/// <summary>One of several accounts that belong to the same social login.</summary>
/// <param name="lastActive">The server's milliseconds; negative when nobody knows.</param>
public sealed record LinkedAccountInfo(string userId, string name, long lastActive, int select, UserOwn.MightStatus? might);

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

    sealed record LinkRequest(string? token, string? login, string? password)
    {
        [System.Text.Json.Serialization.JsonIgnore(Condition = System.Text.Json.Serialization.JsonIgnoreCondition.WhenWritingNull)]
        public int? select { get; init; }
    }

    sealed record LinkResponse(LinkedAccountInfo[]? conflicts, int? hard);
    sealed record LinkedAccCredentials(string? login, string? password);

    public bool IsAccountLinked => Users.GetCachedUserInfo() is { fb.Length: > 0 };

    public void LinkAccount(AccountLinkParams link)
    {
        var payload = new LinkRequest(link.fbToken, Users.currentUser?.login, Users.currentUser?.password) { select = link.selectedLinkOption };
        RequestCreator.CreateAuthorized(ServerMethods.User.LinkToFB).AddJsonPayload(payload)
            .SetDoneCallback(new ResponseHandler("User account link", _ => Finish(new(AccountMigrationResult.State.Error, AccountMigrationResult.Operation.Link)),
                new ResponseCallbackJson<LinkResponse>([200], answer => AccountLinked(answer, isChoice: link.selectedLinkOption is not null))))
            .Start();
    }

    public void RestoreAccount(AccountLinkParams link) =>
        RequestCreator.CreateAuthorized(ServerMethods.User.LinkFromFB, ignoreTutorial: true).AddJsonPayload(new { token = link.fbToken })
            .SetDoneCallback(new ResponseHandler("User account restore", RestoreFailed, new ResponseCallbackJson<LinkedAccCredentials>([200], AccountRestored)))
            .Start();

    public void DebugUnlinkAcc(AccountLinkParams link) =>
        RequestCreator.CreateAuthorized(ServerMethods.User.DebugUnlinkFromFB).AddJsonPayload(new { token = link.fbToken })
            .SetDoneCallback(new ResponseHandler("User account unlink", null,
                new ResponseCallback([204], () => Users.Logout(SessionMaintainer.LogoutReasonMigration))))
            .Start();

    void AccountLinked(LinkResponse answer, bool isChoice)
    {
        var conflicts = answer.conflicts ?? [];
        var reward = answer.hard is { } hard ? new ItemStack(GameConstants.HardCurrencyId, hard) : null;
        // Counts as linked until the next own record says so.
        if (Users.GetCachedUserInfo() is { } own) own.fb = "dummy";
        if (reward is not null) InventoryManager.Instance.AddItem(reward);
        Finish(new(conflicts.Length > 0 ? AccountMigrationResult.State.ActionNeeded : AccountMigrationResult.State.Success, AccountMigrationResult.Operation.Link)
        {
            accChoices = conflicts,
            reward = reward,
            reloginRequired = isChoice,
        });
        if (!isChoice) Users.LoadUserInfo();
    }

    void AccountRestored(LinkedAccCredentials account)
    {
        if (string.IsNullOrEmpty(account.login) || string.IsNullOrEmpty(account.password)) return;
        Users.SetCurrentUserCredentials(account.login, account.password);
        Finish(new(AccountMigrationResult.State.Success, AccountMigrationResult.Operation.Restore) { reloginRequired = true });
    }

    static void RestoreFailed(ResponseHandler.Error error)
    {
        var isUnknown = error.ServerError == ServerError.UserDoesNotExist;
        Finish(new(isUnknown ? AccountMigrationResult.State.ErrorNothingToRestore : AccountMigrationResult.State.Error, AccountMigrationResult.Operation.Restore));
    }

    static void Finish(AccountMigrationResult result) => OperationFinishedEvent.Invoke(result);
}
