using Stage = Ostrevalde.Game.Heroes.CampaignData.Stage;

namespace Ostrevalde.Game.Heroes;

/// <summary>A stage from afar. A press leads there.</summary>
public sealed class StageMiniDisplay : View
{
    Picture icon;
    Component iconLock;
    LocalizedLabel label;
    Stage? stage;

    protected override Component Build(Layout ui) => ui.TallCard(
    [
        ui.Layers([icon = ui.Icon(size: 64, tone: Tone.Plain), iconLock = ui.Icon("lock", 32)]),
        label = ui.SmallStrong("text_stage_place", align: Align.Centre),
    ], ActionPressed, name: "Stage");

    public void Init(Stage? newStage)
    {
        stage = newStage;
        IsActive = stage is not null;
        if (stage is null) return;
        var isOpen = CampaignManager.Instance.CanAccessStage(stage);
        icon.Sprite = ResourceHandler.Instance.GetSprite($"icon_chapter_{stage.Chapter.Index}");
        icon.IsGrey = !isOpen;
        iconLock.IsActive = !isOpen;
        label.RefreshParams($"{stage.Chapter.Index}", $"{stage.Index}");
    }

    void ActionPressed() =>
        WindowController.Instance.Open(null, Window.Type.CampaignChapter,
            data: new ChapterWindow.Data(stage!.Chapter, stage));
}
