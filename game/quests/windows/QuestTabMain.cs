namespace Ostrevalde.Game.Quests;

/// <summary>The next steps of the town, of research and of everything else, side by side.</summary>
public sealed class QuestTabMain : View
{
    /// <summary>Wider than any of their cards needs, so that all three are equal.</summary>
    const float LeastWidth = 256;

    QuestGroup building, research, other;
    LocalizedLabel allDone;

    protected override Component Build(Layout ui) => ui.Scroll(
    [
        ui.Row(
        [
            building = Group(ui, "town", "text_quests_town"),
            research = Group(ui, "research", "text_quests_study"),
            other = Group(ui, "attack", "text_quests_deeds"),
        ], Grid.Gap),
        allDone = ui.Body("text_quests_none", Tone.Quiet, Align.Centre),
    ]);

    static QuestGroup Group(Layout ui, string icon, string titleId) =>
        ui.Make(new QuestGroup(icon, titleId)).AtLeast(LeastWidth, 0).Fill().Grow();

    public void Show(QuestManager.GroupedQuests quests)
    {
        building.Show(quests.buildingQuests);
        research.Show(quests.researchQuests);
        other.Show(quests.otherQuests);
        allDone.IsActive = !building.IsActive && !research.IsActive && !other.IsActive;
    }
}

/// <summary>The few quests of one kind that come next. What can be claimed comes first.</summary>
public sealed class QuestGroup(string icon, string titleId) : View
{
    const int Most = 3;

    Rows<MainQuestEntry> rows;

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
