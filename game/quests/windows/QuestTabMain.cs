namespace Ostrevalde.Game.Quests;

/// <summary>The next steps of the town, of research and of everything else, side by side.</summary>
public sealed class QuestTabMain : View
{
    QuestGroup building = null!, research = null!, other = null!;

    protected override Component Build(Layout ui) => ui.Scroll([ui.Row(
    [
        building = ui.Make(new QuestGroup("town", "text_quests_town")).Fill().Grow(),
        research = ui.Make(new QuestGroup("research", "text_quests_study")).Fill().Grow(),
        other = ui.Make(new QuestGroup("attack", "text_quests_deeds")).Fill().Grow(),
    ], Grid.Gap)]);

    public void Show(QuestManager.GroupedQuests quests)
    {
        building.Show(quests.buildingQuests);
        research.Show(quests.researchQuests);
        other.Show(quests.otherQuests);
    }
}

/// <summary>The few quests of one kind that come next. What can be claimed comes first.</summary>
public sealed class QuestGroup(string icon, string titleId) : View
{
    const int Most = 3;

    Rows<MainQuestEntry> rows = null!;

    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Row([ui.Icon(icon), ui.Heading(titleId).Grow()]),
        rows = ui.Rows<MainQuestEntry>(),
    ]);

    public void Show(IEnumerable<Quest> quests)
    {
        var next = quests.Where(quest => !quest.IsFinished)
            .OrderBy(quest => !quest.IsClaimable).ThenBy(quest => quest.SortOrder);
        rows.Show(next.Take(Most), quest => quest.Id, (row, quest) => row.Show(quest));
        IsActive = rows.Count > 0;
    }
}
