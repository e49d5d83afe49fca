using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>The kingdom's map, its places, and whoever is sent there.</summary>
sealed class KingdomViewDomain : IDomain
{
    public void Describe()
    {
        Managers.Add(LandKeeper.Create);

        WindowTable.Add(Window.Type.KingdomMap, WindowRules.Map, () => new KingdomMapPane());
        WindowTable.Add(Window.Type.KingdomTileGeneric,
            WindowRules.Small with { Group = Window.ExclusivityFlag.KingdomTile }, () =>
                new KingdomMapTileGenericWindow());
        WindowTable.Add(Window.Type.KingdomMonster,
            WindowRules.Beside with { Group = Window.ExclusivityFlag.KingdomTile }, () =>
                new KingdomMapMonsterWindow());
        WindowTable.Add(Window.Type.KingdomArmyPicker,
            WindowRules.Large with { Group = Window.ExclusivityFlag.MapArmy }, () => new ArmyPickerWindow());
        WindowTable.Add(Window.Type.ExpeditionInfo, WindowRules.Bar with { Group = Window.ExclusivityFlag.KingdomTile },
            () => new KingdomMapExpeditionWindow());
        WindowTable.Add(Window.Type.ArmyOwnStatusList, WindowRules.Large, () => new ArmyOwnStatusWindow());
        WindowTable.Add(Window.Type.ArmyOwnDetails, WindowRules.Small, () => new ArmyOwnDetailsWindow());
        WindowTable.Add(Window.Type.ArmyEnemyStatusList, WindowRules.Large, () => new IncomingExpeditionsWindow());
        WindowTable.Add(Window.Type.ArmyEnemyDetails, WindowRules.Small, () => new IncomingExpeditionDetailsWindow());
        WindowTable.Add(Window.Type.Bookmarks, WindowRules.Small, () => new BookmarksWindow());
        WindowTable.Add(Window.Type.BookmarkCreate, WindowRules.Small, () => new BookmarkCreateWindow());

        Notices.Add(KingdomMapManager.LootBroughtHomeEvent, ShowLoot);
    }

    /// <summary>Loot flies to where it is counted, unless a window covers the way.</summary>
    static void ShowLoot(ItemStack[] loot)
    {
        var windows = WindowController.Instance;
        if (windows.GetTopType() is Window.Type.KingdomMap or Window.Type.ExpeditionInfo)
            ItemFlight.Start(loot, ((KingdomMapPane)windows.GetReferencedWindow(Window.Type.KingdomMap)).FindCastle());
        else if (windows.GetTopType() is Window.Type.TownMap) ItemFlight.Start(loot);
    }
}
