using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Session;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Kingdom;

/// <summary>What the server tells of a kingdom, and how marches go on.</summary>
partial class KingdomMapManager
{
    void FollowPushes()
    {
        On(Topics.Expedition, message => Concern(message, state => ExpeditionUpdateReceived(state, Convert(message.Data))));
        On(Topics.Monsters, message =>
        {
            Concern(message, state => MonstersChanged(state, message.Data));
            AskAgain(ServerMethods.Kingdoms.GetInfo, () => LoadMapInfo(null));
        });
        On(Topics.PlayerChanged, message => Concern(message, state => PlayerChanged(state, message.Data.userId)));
        On(Topics.Relocation, message => Concern(message, state => CastleMoved(state, message.Data)));
        On(Topics.VisualEffectAdd, message => Concern(message, state => LookAgain(state, "visual", message.Data.targetXY)));
        On(Topics.VisualEffectRemove, message => Concern(message, state => EffectRemoved(state, message.Data)));
        On(Topics.GuildTagChanged, message => GuildTagChanged(message.Data));
        On(Topics.KingdomChat, Chat.AddMessage);
        On(Topics.Refresh, message => RefreshRequested(message.Data));
        On(Topics.ExpeditionReturned, ExpeditionReturned);
        Follow(DummyExpeditionGenerator.DummyMessageReceivedEvent, (kingdom, march) =>
        {
            if (FindState(kingdom) is { } state) ExpeditionUpdateReceived(state, Convert(march));
        });
    }

    /// <summary>A kingdom speaks under its own id. Others than the two loaded ones don't matter.</summary>
    void Concern<T>(Push<T> message, Action<KingdomMapState> change)
    {
        if (FindState(message.Sender?.id) is { } state) change(state);
    }

    KingdomMapState? FindState(string? kingdom) => kingdom is null ? null
        : kingdom == mainMapState.info?.fullId ? mainMapState
        : kingdom == guestMapState.info?.fullId ? guestMapState : null;

    static void MonstersChanged(KingdomMapState state, KingdomMapOperation news)
    {
        if (news.state is not ("cleaned" or "spawned")) return;
        state.info = state.info! with { monsterLocationDespawnDate = news.state == "spawned" ? news.endTime : null };
        state.monstersSpawned = state.info.HasMonsters;
        if (news.state == "cleaned") ClearMonsters(state, "loc_monster_remove");
        else state.remoteLocationsChanged.ScheduleCall("loc_monster_spawn");
    }

    void PlayerChanged(KingdomMapState state, string playerId)
    {
        if (playerId == UserManager.Instance.UserId) UserManager.Instance.LoadUserInfo();
        if (state.locations.Exists(location => location.playerId == playerId && IsCoordVisible(state, location.coord)))
            state.remoteLocationsChanged.ScheduleCall("player_changed");
        UserInfoCache.Instance.ForgetInfoById(playerId);
    }

    void LookAgain(KingdomMapState state, string reason, params int[]?[] places)
    {
        if (places.Any(place => IsCoordVisible(state, new(place)))) state.remoteLocationsChanged.ScheduleCall(reason);
    }

    // The own one may have been moved by another program of the player's.
    void CastleMoved(KingdomMapState state, KingdomMapOperation news)
    {
        LookAgain(state, "relocate", news.originXY, news.targetXY);
        if (IsOwnCastle(state, news.originXY)) SwitchMapBack();
    }

    void EffectRemoved(KingdomMapState state, KingdomMapOperation news)
    {
        LookAgain(state, "visual", news.targetXY);
        if (IsOwnCastle(state, news.targetXY) && news.visualEffect == BuffId.Shield)
            BuffManager.Instance.RemoveBuff(BuffId.Shield);
    }

    bool IsOwnCastle(KingdomMapState state, int[]? place) =>
        state == mainMapState && new IntVector2(place) == GetLocalPlayerCastlePosition().coords;

    void GuildTagChanged(GuildTagChangeMessage news)
    {
        var marches = mainMapState.expeditions.FindAll(march => march.playerGuildTag == news.old);
        var fields = mainMapState.locations.FindAll(location => location.playerGuildTag == news.old);
        foreach (var march in marches) march.playerGuildTag = news.newTag;
        foreach (var field in fields) field.playerGuildTag = news.newTag;
        if (marches.Count + fields.Count == 0) return;
        mainMapState.expeditionsChanged.ScheduleCall("guild_changed");
        mainMapState.locationsChanged.ScheduleCall("guild_changed");
    }

    void RefreshRequested(RefreshMessage news)
    {
        if (news.town) BuildingManager.Instance.LoadTownStatus();
        if (news.army) UnitManager.Instance.MarkUnitsDirty();
        if (news.expedition) MarkOwnExpeditionsDirty();
        if (news.assist) GuildManager.Instance.AssistInfo.MarkDirty();
        if (news.bookmarks) Bookmarks.LoadAnew();
    }

    void ExpeditionReturned(Push<ExpeditionReturnMessage> message)
    {
        var news = message.Data;
        if (news.army is { Length: > 0 }) UnitManager.Instance.MarkUnitsDirty();
        ItemStack[] loot = [.. (news.loots ?? []).Select(loot => new ItemStack(loot.lootId, loot.amount))];
        Inventory.AddItems(loot);
        AskAgain(ServerMethods.Town.Get, () => BuildingManager.Instance.LoadTownStatus(), counted: message.Time);
        AskAgain(ServerMethods.User.Get, UserManager.Instance.LoadUserInfo, counted: message.Time);
        if (loot.Length > 0) LootBroughtHomeEvent.Invoke(loot);
        OwnExpeditionReturnedEvent.Invoke(ExpeditionHelper.TaskFromString(news.task));
    }
}
