using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>The quests of a day or a week, below the points that they bring and what the points are worth.</summary>
public sealed class QuestTabRecurring : View
{
    LocalizedLabel points, resetTime;
    ProgressBar rewardBar;
    Rows<QuestPointRewardEntry> rewards;
    Rows<RecurringQuestEntry> left, right;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Row(
        [
            points = ui.Heading("text_quests_points").Grow(),
            ui.Icon("time", 20),
            resetTime = ui.Small("text_quests_reset"),
        ]),
        PointBar(ui),
        ui.Scroll([ui.Row(
        [
            left = ui.Rows<RecurringQuestEntry>().Fill().Grow(),
            right = ui.Rows<RecurringQuestEntry>().Fill().Grow(),
        ])]),
    ]);

    /// <summary>The last prize stands on the bar's end, with half of it beyond.</summary>
    Component PointBar(Layout ui) => ui.Row(
    [
        ui.Layers([rewardBar = ui.Meter(), rewards = ui.RowOf<QuestPointRewardEntry>()]).Grow(),
        ui.Layers([]).AtLeast(Grid.Slot / 2, Grid.Slot),
    ], gap: 0);

    public void Show(QuestWindow window, QuestType type)
    {
        var status = type == QuestType.Daily ? QuestManager.Instance.dailyStatus : QuestManager.Instance.weeklyStatus;
        var most = status.pointRewards.Select(reward => reward.ReqCount).DefaultIfEmpty().Max();
        points.RefreshParams($"{status.points:N0}");
        resetTime.RefreshParams(FormatReset(status.resetTime, type));
        rewardBar.Progress = most == 0 ? 0 : (float)status.points / most;
        rewards.Show(status.pointRewards, reward => $"{reward.ReqCount}",
            (row, reward) => row.Show(reward, (float)reward.ReqCount / most));
        var columns = status.quests.Index().ToLookup(quest => quest.Index % 2 == 0, quest => quest.Item);
        left.Show(columns[true], quest => quest.Id, (row, quest) => row.Show(window, quest));
        right.Show(columns[false], quest => quest.Id, (row, quest) => row.Show(window, quest));
    }

    static string FormatReset(DateTime reset, QuestType type)
    {
        var time = FormatHelper.FormatTimeOfDay(reset);
        return type == QuestType.Daily ? time : $"{GameTime.OnOwnClock(reset):ddd} {time}";
    }
}
