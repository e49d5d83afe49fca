using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Town;
using Ostrevalde.Rules;
using Page = Ostrevalde.Game.Town.BuildingBaseWindow.Tab.Type;
using Place = Ostrevalde.Client.Window.Type;

namespace Ostrevalde.Game.Quests;

/// <summary>
/// What daily and weekly quests may ask for, and where it is done. Each goal has a text, "text_qobj_" and its name.
/// </summary>
static class RecurringGoals
{
    static readonly Dictionary<string, Action<Window>> ways = new()
    {
        ["building"] = To(Place.TownMap),
        ["speedup_item"] = To(Place.TownMap),
        ["research"] = To(Place.TechnologyTree),
        ["healing"] = To(Place.BuildingInfirmary),
        ["chat_message"] = To(Place.Chat),
        ["purchase"] = To(Place.Shop),
        ["gather"] = To(Place.KingdomMap),
        ["monster_kill"] = To(Place.KingdomMap),
        ["monster_energy"] = To(Place.KingdomMap),
        ["attack"] = To(Place.KingdomMap),
        ["scout"] = To(Place.KingdomMap),
        ["rally"] = To(Place.KingdomMap),
        ["training"] = ToBuilding(BuildingId.Barracks, Place.BuildingGeneric,
            id => new BuildingGenericWindow.Data(id, Page.UnitDisplay)),
        ["traps_building"] = ToBuilding(BuildingId.Wall, Place.BuildingWall,
            id => new BuildingWallWindow.Data(id, Page.UnitDisplay)),
        ["resource_item"] = ToBag(InventoryWindow.Category.Backpack, ItemCategory.Resource),
        ["combat_item"] = ToBag(InventoryWindow.Category.Backpack, ItemCategory.Combat),
        ["hard_shop"] = ToBag(InventoryWindow.Category.Premium),
        ["guild_shop"] = ToBag(InventoryWindow.Category.Guild),
        ["supply"] = ToGuild(Place.GuildMembersList,
            new GuildMembersListWindow.Data(mode: GuildMembersListWindow.OperationMode.Supply)),
        ["send_help"] = ToGuild(Place.GuildHelp),
        ["guild_gifts"] = ToGuild(Place.GuildGift),
        ["daily_complete"] = To(Place.Quests, new QuestWindow.Data(QuestType.Daily)),
        ["arena"] = CommonWindows.ShowUnderConstruction,
        ["arena_victory"] = CommonWindows.ShowUnderConstruction,
        ["campaign"] = CommonWindows.ShowUnderConstruction,
        ["lvl_up"] = CommonWindows.ShowUnderConstruction,
    };

    static WindowController Windows => WindowController.Instance;

    public static IEnumerable<string> Names => ways.Keys;

    public static bool Has(string? goal) => ways.ContainsKey(goal ?? "");

    public static void Go(Window from, string? goal) => ways.GetValueOrDefault(goal ?? "")?.Invoke(from);

    static Action<Window> To(Place window, Window.IData? data = null) => from => Windows.Open(from, window, data: data);

    static Action<Window> ToBuilding(string kind, Place window, Func<string, Window.IData> dataOf) => from =>
    {
        if (BuildingManager.Instance.GetBuildings(kind) is [var first, ..])
            Windows.Open(from, window, data: dataOf(first.instanceId));
    };

    static Action<Window> ToBag(InventoryWindow.Category category, ItemCategory? items = null) =>
        To(Place.Inventory, new InventoryWindow.Data(category, items));

    /// <summary>Over the guild's own window, so that closing leads there. Whoever has no guild looks for one.</summary>
    static Action<Window> ToGuild(Place window, Window.IData? data = null) => from =>
    {
        if (!GuildManager.Instance.IsInGuild)
        {
            Windows.Open(from, Place.GuildJoin, data: new GuildWindow.Data());
            return;
        }
        Windows.ForceOpen(from, Place.GuildMain, data: new GuildWindow.Data());
        Windows.ForceOpen(from, window, data: data);
    };
}
