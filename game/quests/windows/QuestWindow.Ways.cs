using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Town;
using Ostrevalde.Rules;
using Page = Ostrevalde.Game.Town.BuildingBaseWindow.Tab.Type;

namespace Ostrevalde.Game.Quests;

/// <summary>Where a daily or weekly quest is done.</summary>
partial class QuestWindow
{
    /// <param name="target">What the quest counts.</param>
    public void Go(string? target)
    {
        switch (target)
        {
            case "building" or "speedup_item": Windows.Open(this, Type.TownMap); break;
            case "research": Windows.Open(this, Type.TechnologyTree); break;
            case "healing": Windows.Open(this, Type.BuildingInfirmary); break;
            case "chat_message": Windows.Open(this, Type.Chat); break;
            case "purchase": Windows.Open(this, Type.Shop); break;
            case "gather" or "monster_kill" or "monster_energy" or "attack" or "scout" or "rally":
                Windows.Open(this, Type.KingdomMap);
                break;
            case "training":
                OpenBuilding(BuildingId.Barracks, Type.BuildingGeneric,
                    id => new BuildingGenericWindow.Data(id, Page.UnitDisplay));
                break;
            case "traps_building":
                OpenBuilding(BuildingId.Wall, Type.BuildingWall,
                    id => new BuildingWallWindow.Data(id, Page.UnitDisplay));
                break;
            case "resource_item": OpenBag(InventoryWindow.Category.Backpack, ItemCategory.Resource); break;
            case "combat_item": OpenBag(InventoryWindow.Category.Backpack, ItemCategory.Combat); break;
            case "hard_shop": OpenBag(InventoryWindow.Category.Premium); break;
            case "guild_shop": OpenBag(InventoryWindow.Category.Guild); break;
            case "supply":
                OpenGuild(Type.GuildMembersList,
                    new GuildMembersListWindow.Data(mode: GuildMembersListWindow.OperationMode.Supply));
                break;
            case "send_help": OpenGuild(Type.GuildHelp); break;
            case "guild_gifts": OpenGuild(Type.GuildGift); break;
            case "daily_complete": Windows.Open(this, Type.Quests, data: new Data(QuestType.Daily)); break;
            case "arena" or "arena_victory" or "campaign" or "lvl_up": CommonWindows.ShowUnderConstruction(this); break;
        }
    }

    void OpenBuilding(string kind, Type window, Func<string, IData> dataOf)
    {
        if (BuildingManager.Instance.GetBuildings(kind) is [var first, ..])
            Windows.Open(this, window, data: dataOf(first.instanceId));
    }

    void OpenBag(InventoryWindow.Category category, ItemCategory? items = null) =>
        Windows.Open(this, Type.Inventory, data: new InventoryWindow.Data(category, items));

    /// <summary>Over the guild's own window, so that closing leads there. Whoever has no guild looks for one.</summary>
    void OpenGuild(Type window, IData? data = null)
    {
        if (!GuildManager.Instance.IsInGuild)
        {
            Windows.Open(this, Type.GuildJoin, data: new GuildWindow.Data());
            return;
        }
        Windows.ForceOpen(this, Type.GuildMain, data: new GuildWindow.Data());
        Windows.ForceOpen(this, window, data: data);
    }
}
