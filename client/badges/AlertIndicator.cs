namespace Ostrevalde.Client;

/// <summary>Counts what waits for the player and shows it on a badge. It follows its managers while its button shows.</summary>
public sealed class AlertIndicator(AlertIndicator.AlertType type, Badge badge) : Component
{
    public enum AlertType
    {
        Building, Inbox, Guild, GuildApplication, GuildGift, GuildAssist, GuildRally, GuildHelp,
        Quest, QuestMain, QuestDaily, QuestWeekly, GuildDiplomacy, HeroUpgrade, GuildRallyAtk, GuildRallyDef,
    }

    const float BuildingEvery = 30;

    public event Action? ChangedEvent;

    public int Count { get; private set; }

    public void SetCount(int count)
    {
        if (Count == count) return;
        badge.Show(Count = count);
        ChangedEvent?.Invoke();
    }

    public void Refresh()
    {
        if (UserManager.Instance.IsUserLoggedIn || UserManager.Instance.IsTutorialUser) SetCount(Badges.Get(type).Count());
    }

    protected override void OnEnabled()
    {
        foreach (var change in Badges.Get(type).Changes) Follow(change, Refresh);
        if (type == AlertType.Building) InvokeRepeating(Refresh, 1, BuildingEvery);
        Refresh();
    }

    protected override void OnDisabled() => CancelInvoke();
}

/// <summary>One badge for all those inside the folded hub.</summary>
public sealed class HubAlerter(Badge mainAlert, AlertIndicator[] alertIndicators) : Component
{
    bool hubOpen;

    public void SetHubOpen(bool open)
    {
        hubOpen = open;
        Refresh();
    }

    public void Refresh() => mainAlert.Show(hubOpen ? 0 : alertIndicators.Sum(alert => alert.Count));

    protected override void OnFirstEnabled()
    {
        foreach (var alert in alertIndicators) alert.ChangedEvent += Refresh;
        Refresh();
    }
}
