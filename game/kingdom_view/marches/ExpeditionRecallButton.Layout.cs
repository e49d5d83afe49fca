namespace Ostrevalde.Game.KingdomView;

partial class ExpeditionRecallButton
{
    ActionButton button;

    protected override Component Build(Layout ui) =>
        button = ui.Button(Red, "text_button_recall", ActionRecall, "icon_item_default");
}
