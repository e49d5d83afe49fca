namespace Ostrevalde.Game.Quests;

/// <summary>A quest of the day or the week, with the points of its next tier.</summary>
public sealed class RecurringQuestEntry : View
{
    QuestWindow window;
    Quest quest;
    LocalizedLabel points, description;
    Picture check;
    ProgressBar progress;
    ActionButton claimButton, goButton;

    protected override Component Build(Layout ui) => ui.Card(
    [
        ui.Layers([points = ui.Value(align: Align.Centre), check = ui.Icon("check", 32, Tone.Good)]).AtLeast(40, 40),
        ui.Column([description = ui.Strong(), progress = ui.Meter()], gap: 4).Grow(),
        claimButton = ui.Button(Green, "text_button_claim", ActionClaim),
        goButton = ui.Button(Blue, "button_go", ActionGo),
    ]);

    public void Show(QuestWindow parent, Quest shown)
    {
        window = parent;
        quest = shown;
        points.RefreshExplicit($"+{quest.Tier.rewardPoints}");
        points.IsActive = !quest.IsFinished;
        check.IsActive = quest.IsFinished;
        description.RefreshExplicit(quest.Describe());
        progress.Show(quest);
        claimButton.IsActive = quest.IsClaimable;
        goButton.IsActive = !quest.IsClaimable && !quest.IsFinished;
    }

    void ActionClaim() => QuestManager.Instance.CompleteRecurringQuest(quest.Id);
    void ActionGo() => RecurringGoals.Go(window, quest.content.objectiveTarget);
}
