namespace Ostrevalde.Game.Economy;

partial class MissingResourceWindow
{
    Picture resourceIcon;
    ProgressBar progress;
    LocalizedLabel amount;
    ResourceItemList items;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "",
    [
        ui.Paper([ui.Row([resourceIcon = ui.Icon(size: 40), progress = ui.Meter().Grow(), amount = ui.Value()], 12)]),
        ui.Paper([ui.Scroll([items = ui.Make(new ResourceItemList())])]).Grow(),
    ]);
}
