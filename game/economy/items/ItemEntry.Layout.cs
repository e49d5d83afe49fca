namespace Ostrevalde.Game.Economy;

partial class ItemEntry
{
    protected LocalizedLabel titleLabel, descriptionLabel;
    Item item;
    LocalizedLabel extraLabel, noteLabel;

    /// <summary>The tutorial points at it.</summary>
    public ActionButton useButton { get; private set; }
    protected ActionButton useStackButton { get; private set; }
    ActionButton buyButton, buyManyButton;

    protected override Component Build(Layout ui) => ui.Card(
    [
        item = ui.Item(),
        ui.Column([ui.Row([titleLabel = ui.Strong(), extraLabel = ui.SmallValue(Tone.Quiet)]),
            descriptionLabel = ui.Small()], gap: 0).Grow(),
        noteLabel = ui.SmallStrong(tone: Tone.Quiet, align: Align.Right),
        buyManyButton = ui.Button(Blue, "text_button_buy_many", ActionUseStack, name: "BuyMany").Awaiting(RequestTag.Shop),
        buyButton = ui.Button(Purple, "text_inventory_buy", ActionUseSingle, name: "Buy").Awaiting(RequestTag.Shop),
        useStackButton = ui.Button(Blue, "text_button_use_many", ActionUseStack, name: "UseMany"),
        useButton = ui.Button(Blue, "text_button_use", ActionUseSingle, name: "Use"),
    ], gap: 12);
}
