namespace Ostrevalde.Game.KingdomView;

sealed class KingdomWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.KingdomMap, () => new KingdomMapPane());
        WindowTable.Add(Window.Type.KingdomTileGeneric, () => new KingdomMapTileGenericWindow());
        WindowTable.Add(Window.Type.KingdomMonster, () => new KingdomMapMonsterWindow());
        WindowTable.Add(Window.Type.KingdomArmyPicker, () => new ArmyPickerWindow());
        WindowTable.Add(Window.Type.ExpeditionInfo, () => new KingdomMapExpeditionWindow());
        WindowTable.Add(Window.Type.ArmyOwnStatusList, () => new ArmyOwnStatusWindow());
        WindowTable.Add(Window.Type.ArmyOwnDetails, () => new ArmyOwnDetailsWindow());
        WindowTable.Add(Window.Type.ArmyEnemyStatusList, () => new IncomingExpeditionsWindow());
        WindowTable.Add(Window.Type.ArmyEnemyDetails, () => new IncomingExpeditionDetailsWindow());
        WindowTable.Add(Window.Type.Bookmarks, () => new BookmarksWindow());
        WindowTable.Add(Window.Type.BookmarkCreate, () => new BookmarkCreateWindow());

        WindowTable.AddRow("rally_time_button", () => new RallyTimeButton());
        WindowTable.AddRow("monster_drop", () => new MonsterDrop());
        WindowTable.AddRow("army_picker_unit", () => new UnitRow());
        WindowTable.AddRow("army_own_status_entry", () => new ArmyOwnStatusEntry());
        WindowTable.AddRow("marching_hero", () => new MarchingHero());
        WindowTable.AddRow("army_troop_entry", () => new ArmyEnemyTroopEntry());
        WindowTable.AddRow("incoming_expedition_entry", () => new IncomingExpeditionEntry());
        WindowTable.AddRow("bookmark_entry", () => new BookmarkEntry());
    }
}
