using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Economy;

partial class StockpileWindow
{
    ResourceItemList items;
    Component moonstones;
    LocalizedLabel source;
    ScrollArea list;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "",
    [
        ui.Row([ui.Space(), ui.Make(new ResourceBar()), ui.Space()]),
        ui.Paper([list = ui.Scroll([moonstones = ShopRow(ui), source = ui.Body("", Tone.Quiet, Align.Centre),
            items = ui.Make(new ResourceItemList())])]).Grow(),
    ]);

    Component ShopRow(Layout ui) =>
        ui.Card([ui.Icon("icon_hard_currency", 48), ui.Strong("text_stockpile_shop").Grow(),
            ui.Button(Gold, "text_button_shop", ActionShop)], gap: 12);
}
