namespace Ostrevalde.Game.KingdomView;

partial class ExpeditionRecallButton
{
    ActionButton button;
    Picture costIconDisplay;

    protected override Component Build(Layout ui) =>
        ui.Row([costIconDisplay = ui.Icon(size: 32), button = ui.Button(Red, "text_button_recall", ActionRecall)], 4);
}
