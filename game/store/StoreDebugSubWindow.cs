using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Store;

/// <summary>The console's page about the two shops and what the server remembers of the player's purchases.</summary>
public sealed partial class StoreDebugSubWindow : DebugSubWindow
{
    bool isHardStore;
    ItemCategory? currentCategory;

    static StoreManager Store => StoreManager.Instance;
    static StoreContentHandler Content => ContentHandler.Instance.storeContent;

    public override string Name => "Store";

    public override void OnGUI(IGui gui)
    {
        using var columns = gui.Row();
        using (gui.Column()) DrawShop(gui);
        using (gui.Scroll()) DrawStatus(gui);
    }

    void DrawShop(IGui gui)
    {
        using (gui.Row())
        {
            if (gui.Choice("guild", !isHardStore)) isHardStore = false;
            if (gui.Choice("hard", isHardStore)) isHardStore = true;
        }
        using (gui.Cells())
        {
            if (gui.Choice("All", currentCategory is null)) currentCategory = null;
            foreach (var category in Enum.GetValues<ItemCategory>())
                if (gui.Choice($"{category}", category == currentCategory)) currentCategory = category;
        }
        using var list = gui.Scroll();
        foreach (var item in isHardStore ? Content.hardItems : Content.guildItems)
            if (currentCategory is null || item.category == currentCategory) DrawItem(gui, item);
    }

    void DrawItem(IGui gui, StoreItemContent item)
    {
        using var row = gui.Row();
        gui.Box(item.id);
        gui.Box($"{item.cost}");
        var canBuy = isHardStore ? Store.CanBuyHardItem(item.id, 1) : Store.CanBuyGuildItem(item.id, 1);
        if (!canBuy) gui.Box("Insufficient funds");
        else if (gui.Button("Buy")) Buy(item.id);
    }

    void Buy(string id)
    {
        if (isHardStore) Store.BuyHardItem(id, 1);
        else Store.BuyGuildItem(id, 1);
    }
}
