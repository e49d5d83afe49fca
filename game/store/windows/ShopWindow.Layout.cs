using Ostrevalde.Game.Main;

namespace Ostrevalde.Game.Store;

partial class ShopWindow
{
    const float ColumnWidth = 216, KeeperHeight = 100;

    Rows<CategoryEntry> categoryButtons;
    ResourceDisplay currencyDisplay;
    ShopWindowCategoryTab[] categoryTabs;

    protected override Frame Build(Layout ui) => WithPurse(ui, ui.Frame(FrameSize.Full, "text_hud_shop",
    [
        ui.Row(
        [
            Categories(ui),
            ui.Layers(categoryTabs =
            [
                ui.Make(new ShopWindowEntryTab<IAPEntry>(GameConstants.Store.TypeHard, GameConstants.Store.TypeSpecialPack)),
                ui.Make(new ShopWindowEntryTab<MonthlyEntry>(GameConstants.Store.TypeMonthlyOffer)),
                ui.Make(new ShowWindowHeroTab()),
                ui.Make(new ShopWindowGrowthTab()),
            ]).Fill().Grow(),
        ], Grid.Gap).Grow(),
    ]));

    /// <summary>What the player has of the currency that is sold here, beside the title.</summary>
    Frame WithPurse(Layout ui, Frame frame)
    {
        currencyDisplay = ui.Make(new ResourceDisplay()).Pinned(new(0, 0.5f, 0, 0.5f, 16));
        frame.Title.Object.Parent!.Place(currencyDisplay.Object);
        return frame;
    }

    ScrollArea Categories(Layout ui)
    {
        var column = ui.Scroll([categoryButtons = ui.Rows<CategoryEntry>(), ui.Space(), Keeper(ui)], Grid.Unit).Grow(0);
        column.Rect.OwnWidth = ColumnWidth;
        return column;
    }

    /// <summary>He stands where the categories leave room.</summary>
    static Component Keeper(Layout ui) =>
        ui.Column([ui.Small("text_shop_keeper", align: Align.Centre), ui.Icon("shopkeeper", KeeperHeight)]);
}
