namespace Ostrevalde.Game.Session;

/// <summary>One of the accounts to choose from.</summary>
public sealed partial class AccountMigrationEntry : View
{
    Action<int>? pressedCallback;

    public int SelectionNumber { get; private set; }

    /// <param name="chosen">None: nothing has been chosen yet. Otherwise all others are given up.</param>
    public void SetAccount(LinkedAccountInfo info, int? chosen, Action<int> callback)
    {
        SelectionNumber = info.select;
        pressedCallback = callback;
        var isChosen = chosen == info.select;
        var isDeleted = chosen is not null && chosen != info.select;
        nameLabel.RefreshExplicit(isDeleted ? $"<s>{Markup.Literal(info.name)}</s>" : Markup.Literal(info.name));
        var lastActive = info.lastActive < 0 ? GameTime.UtcNow : info.lastActive.ToDateTime();
        lastActiveLabel.RefreshParams(FormatHelper.FormatDate(lastActive));
        totalMightLabel.RefreshParams($"{Sum(info.might):N0}");
        chosenGroup.IsActive = isChosen;
        deletedGroup.IsActive = isDeleted;
        chooseButton.IsActive = !isChosen;
    }

    static double Sum(UserOwn.MightStatus? might) =>
        might is null ? 0 : might.buildings + might.heroes + might.technology + might.troops + might.traps
            + might.quest;

    void ActionPressed() => pressedCallback?.Invoke(SelectionNumber);
}
