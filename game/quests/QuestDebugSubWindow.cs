using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Session;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>The console's page about quests: how far each of them is. It counts, claims and begins anew.</summary>
public sealed class QuestDebugSubWindow : DebugSubWindow
{
    QuestType currentType;

    /// <summary>The quest or prize in the edit block, or empty.</summary>
    string questToEdit = "";
    string questValue = "";
    bool isConfirmingReset;

    static QuestManager Quests => QuestManager.Instance;

    public override string Name => "Quests";

    RecurringQuestStatus Status => currentType == QuestType.Daily ? Quests.dailyStatus : Quests.weeklyStatus;

    // What was asked before the console closed is never confirmed afterwards.
    protected override void OnDisabled() => isConfirmingReset = false;

    public override void OnGUI(IGui gui)
    {
        using (gui.Row())
            foreach (var type in Enum.GetValues<QuestType>())
                if (gui.Choice($"{type}", type == currentType)) currentType = type;
        using var columns = gui.Row();
        using (gui.Column()) DrawQuests(gui);
        using (gui.Column()) DrawTools(gui);
    }

    void DrawQuests(IGui gui)
    {
        using (gui.Row())
        {
            gui.Box("Quests");
            if (gui.Button("Load")) Load();
        }
        using var list = gui.Scroll();
        foreach (var quest in currentType == QuestType.Main ? Quests.mainQuests : Status.quests) DrawQuest(gui, quest);
    }

    void Load()
    {
        if (currentType == QuestType.Main) Quests.LoadQuests();
        else Quests.LoadRecurringQuests();
    }

    void DrawQuest(IGui gui, Quest quest)
    {
        using var row = gui.Row();
        using (gui.Column(200))
        {
            gui.Box(quest.Id);
            gui.Box($"Tier: {quest.CurrentTier} / {quest.MaxTier + 1}");
        }
        if (quest.Tier.rewardPoints > 0) gui.Box($"Points\n{quest.Tier.rewardPoints}", width: 70);
        using (gui.Column())
        {
            gui.Box($"{quest.content.objectiveType}");
            gui.Box(quest.content.objectiveTarget ?? "");
        }
        using (gui.Column()) DrawProgress(gui, quest);
        if (!gui.Button("Edit", enabled: quest.Id != questToEdit)) return;
        questToEdit = quest.Id;
        questValue = $"{quest.CurrCount}";
    }

    static void DrawProgress(IGui gui, Quest quest)
    {
        gui.Box($"{quest.CurrCount} / {quest.ReqCount}");
        var isMain = quest.content.questType == QuestType.Main;
        if (quest.IsFinished) gui.Box("✓");
        else if (!quest.IsClaimable) return;
        else if (isMain && gui.Button("Claim")) Quests.ClaimQuestReward(quest.Id);
        else if (!isMain && gui.Button("Complete")) Quests.CompleteRecurringQuest(quest.Id);
    }

    void DrawTools(IGui gui)
    {
        if (questToEdit != "") DrawEditor(gui);
        if (currentType != QuestType.Main) DrawStatus(gui);
        gui.Space(30);
        gui.Box($"Reset all quests in: {currentType}");
        if (!gui.Button(isConfirmingReset ? "Confirm reset" : "Reset", tone: Tone.Bad)) return;
        if (isConfirmingReset) Quests.DebugResetAllQuests(currentType);
        isConfirmingReset = !isConfirmingReset;
    }

    void DrawEditor(IGui gui)
    {
        gui.Box("Editing quest");
        gui.Box(questToEdit);
        var edited = questToEdit;
        using (gui.Row())
        {
            if (gui.Button("Reset")) Quests.DebugResetQuest(edited);
            gui.Space();
            if (gui.Button("Cancel")) questToEdit = "";
        }
        gui.Space(10);
        if (Quests.GetQuest(edited) is { } quest) DrawValue(gui, quest);
        gui.Space(20);
    }

    void DrawValue(IGui gui, Quest quest)
    {
        var isStatistic = quest.content.objectiveType == QuestObjectiveType.Statistic;
        if (isStatistic) gui.Box("Editing user profile statistic");
        else if (quest.content.objectiveType != QuestObjectiveType.LocalStatistic)
        {
            gui.Box("Cant edit value for this quest");
            return;
        }
        using var row = gui.Row();
        questValue = gui.Field(questValue);
        if (!gui.Button("Confirm", enabled: int.TryParse(questValue, out var value))) return;
        if (isStatistic) UserProfileManager.Instance.DebugChangeStatValue(quest.content.objectiveTarget!, value);
        else Quests.DebugChangeQuestValue(quest.Id, value);
    }

    void DrawStatus(IGui gui)
    {
        gui.Box($"Reset: {Status.resetTime}");
        gui.Box($"Reset seconds: {DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, Status.resetTime)}");
        gui.Space(20);
        gui.Box("Point rewards");
        gui.Box($"Current points: {Status.points}");
        foreach (var reward in Status.pointRewards) DrawPrize(gui, reward);
    }

    void DrawPrize(IGui gui, QuestPointReward reward)
    {
        using var row = gui.Row();
        gui.Box(reward.Id);
        gui.Box($"{reward.CurrCount}/{reward.ReqCount}");
        if (reward.IsClaimed) gui.Box("Claimed", width: 90);
        else if (!reward.IsClaimable) gui.Box("InProgress", width: 90);
        else if (gui.Button("Claim", width: 90)) Quests.ClaimPointReward(reward.Id);
        if (gui.Button("Edit", enabled: reward.Id != questToEdit)) questToEdit = reward.Id;
    }
}
