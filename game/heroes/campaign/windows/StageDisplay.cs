using Stage = Ostrevalde.Game.Heroes.CampaignData.Stage;

namespace Ostrevalde.Game.Heroes;

/// <summary>A stage on its chapter's land: gold when it is won, green when it waits, grey while it is closed.</summary>
public sealed class StageDisplay : View
{
    Panel stone;
    LocalizedLabel label;
    Picture lockSign;
    Stars stars;
    Stage? stage;
    Action<Stage>? select;

    protected override Component Build(Layout ui)
    {
        stone = ui.Slot([label = ui.Heading(align: Align.Centre), lockSign = ui.Icon("lock", 24, Tone.Plain)], 48);
        stars = ui.Make(new Stars(3, 20));
        stars.Object.Ground = Ground.Night;
        stars.Object.Add(new Panel(Kit.PlateNight, -4));
        return ui.Pressable([ui.Column([ui.Row([ui.Space(), stone, ui.Space()]), stars], 2)], ActionSelect);
    }

    public void Init(Stage newStage, bool isChosen, Action<Stage> newSelect)
    {
        stage = newStage;
        select = newSelect;
        var isOpen = CampaignManager.Instance.CanAccessStage(stage);
        stone.Piece = !isOpen ? Kit.Off : isChosen ? Kit.Green : stage.Stars > 0 ? Kit.Gold : Kit.Blue;
        stone.Object.Ground = isOpen && !isChosen && stage.Stars > 0 ? Ground.Gold : Ground.Stone;
        label.RefreshExplicit($"{stage.Index}");
        label.IsActive = isOpen;
        lockSign.IsActive = !isOpen;
        stars.IsActive = isOpen;
        stars.Show(stage.Stars);
        Rect.Scale = isChosen ? 1.2f : 1;
    }

    void ActionSelect() => select?.Invoke(stage!);
}
