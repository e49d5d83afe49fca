namespace Ostrevalde.Game.Ui;

/// <summary>Counts what waits for the player and shows it on a badge. It follows its managers while its button shows.</summary>
public sealed class AlertIndicator(AlertIndicator.AlertType type, Badge badge) : Component
{
    public enum AlertType
    {
        Building, Inbox, Guild, GuildApplication, GuildGift, GuildAssist, GuildRally, GuildHelp,
        Quest, QuestMain, QuestDaily, QuestWeekly, GuildDiplomacy, HeroUpgrade, GuildRallyAtk, GuildRallyDef,
    }

    const float BuildingEvery = 30;

    /// <summary>What changes which counts.</summary>
    static readonly (AlertType[] Types, Action<AlertIndicator> Follow, Action<AlertIndicator> Leave)[] events =
    [
        ([AlertType.Building], alert => UserManager.UserLoggedInEvent += alert.Refresh, alert => UserManager.UserLoggedInEvent -= alert.Refresh),
        ([AlertType.Building], alert => BuildingManager.BuildingsChangedEvent += alert.Refresh, alert => BuildingManager.BuildingsChangedEvent -= alert.Refresh),
        ([AlertType.Building], alert => BuildingManager.OperationsChangedEvent += alert.Refresh, alert => BuildingManager.OperationsChangedEvent -= alert.Refresh),
        ([AlertType.Inbox], alert => InboxManager.InfoChangedEvent += alert.Refresh, alert => InboxManager.InfoChangedEvent -= alert.Refresh),
        ([AlertType.Guild, AlertType.GuildApplication],
            alert => GuildManager.ApplicationsChangedEvent += alert.Refresh, alert => GuildManager.ApplicationsChangedEvent -= alert.Refresh),
        ([AlertType.Guild, AlertType.GuildGift], alert => GuildManager.GiftsChangedEvent += alert.Refresh, alert => GuildManager.GiftsChangedEvent -= alert.Refresh),
        ([AlertType.Guild, AlertType.GuildAssist, AlertType.GuildHelp],
            alert => GuildManager.HelpRequestsChangedEvent += alert.Refresh, alert => GuildManager.HelpRequestsChangedEvent -= alert.Refresh),
        ([AlertType.Guild, AlertType.GuildAssist, AlertType.GuildHelp],
            alert => GuildManager.HelpRequestsUpdatedEvent += alert.HelpRequestsUpdated,
            alert => GuildManager.HelpRequestsUpdatedEvent -= alert.HelpRequestsUpdated),
        ([AlertType.Guild, AlertType.GuildRally, AlertType.GuildRallyAtk, AlertType.GuildRallyDef],
            alert => RallyKeeper.RalliesChangedEvent += alert.Refresh, alert => RallyKeeper.RalliesChangedEvent -= alert.Refresh),
        ([AlertType.Guild, AlertType.GuildDiplomacy],
            alert => GuildDiplomacyStatus.ChangedEvent += alert.Refresh, alert => GuildDiplomacyStatus.ChangedEvent -= alert.Refresh),
        ([AlertType.Quest, AlertType.QuestMain, AlertType.QuestDaily, AlertType.QuestWeekly],
            alert => QuestManager.ChangedEvent += alert.Refresh, alert => QuestManager.ChangedEvent -= alert.Refresh),
        ([AlertType.HeroUpgrade], alert => HeroManager.HeroesUpdatedEvent += alert.Refresh, alert => HeroManager.HeroesUpdatedEvent -= alert.Refresh),
        ([AlertType.HeroUpgrade], alert => BackpackManager.ChangedEvent += alert.Refresh, alert => BackpackManager.ChangedEvent -= alert.Refresh),
    ];

    static GuildManager Guild => GuildManager.Instance;
    static QuestManager Quests => QuestManager.Instance;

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
        if (AppInitializer.Initialized && (UserManager.Instance.IsUserLoggedIn || UserManager.Instance.IsTutorialUser)) SetCount(CountNow());
    }

    protected override void OnEnabled()
    {
        foreach (var (types, follow, _) in events)
            if (types.Contains(type)) follow(this);
        if (type == AlertType.Building) InvokeRepeating(Refresh, 1, BuildingEvery);
        Refresh();
    }

    protected override void OnDisabled()
    {
        foreach (var (types, _, leave) in events)
            if (types.Contains(type)) leave(this);
        CancelInvoke();
    }

    void HelpRequestsUpdated(GuildHelpRequest[] updated) => Refresh();

    int CountNow() => type switch
    {
        AlertType.Building => BuildingManager.Instance.GetConstructableBuildingCount(),
        AlertType.Inbox => InboxManager.Instance.GetUnreadMessageCount(),
        AlertType.Guild => Guild.applications.Count + Guild.gifts.Count + Guild.GetHelpableCount()
            + Guild.RallyInfo.GetUnparticipatedRallyCount(true) + Guild.DiplomacyStatus.UnreadMessages,
        AlertType.GuildApplication => Guild.applications.Count,
        AlertType.GuildGift => Guild.gifts.Count,
        AlertType.GuildAssist or AlertType.GuildHelp => Guild.GetHelpableCount(),
        AlertType.GuildRally => Guild.RallyInfo.GetUnparticipatedRallyCount(true),
        AlertType.GuildRallyAtk => Guild.RallyInfo.GetUnparticipatedRallyCount(Rally.RallyType.Attack, true),
        AlertType.GuildRallyDef => Guild.RallyInfo.GetUnparticipatedRallyCount(Rally.RallyType.Defense, true),
        AlertType.GuildDiplomacy => Guild.DiplomacyStatus.UnreadMessages,
        AlertType.Quest => Quests.GetClaimableQuestCount(),
        AlertType.QuestMain => Quests.GetClaimableQuestCount(QuestType.Main),
        AlertType.QuestDaily => Quests.GetClaimableQuestCount(QuestType.Daily),
        AlertType.QuestWeekly => Quests.GetClaimableQuestCount(QuestType.Weekly),
        _ => HeroManager.Instance.AnyHeroUpgradable() ? 1 : 0,
    };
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
