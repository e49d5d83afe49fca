namespace Ostrevalde.Game.KingdomView;

partial class KingdomMapExpeditionWindow
{
    Picture task;
    LocalizedLabel nameText, timerText;
    PositionDisplay position;
    Component actionGroup;
    ExpeditionRecallButton recallButton;
    ActionButton shortenButton;

    protected override Component Build(Layout ui) => ui.Layers([ui.Float(
    [
        task = ui.Icon(size: 32),
        ui.Column(
        [
            ui.Row([ui.Column([nameText = ui.Strong(tone: Tone.Bright), timerText = ui.SmallValue()], gap: 0).Grow(),
                position = ui.Position(this), ui.IconButton("exp_other", ActionGoToDestination)], Grid.Gap),
            actionGroup = ui.Row([recallButton = ui.Make(new ExpeditionRecallButton(ActionRecall)),
                shortenButton = ui.Button(Green, "text_button_speed_up", ActionSpeedUp, "skip")]),
        ]),
    ], new(16, 12, 16, 12), Grid.Gap).Pinned(Pin.At(0.5f, 1, 88))]);
}
