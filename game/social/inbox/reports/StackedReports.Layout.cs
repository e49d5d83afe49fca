using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.KingdomView;

namespace Ostrevalde.Game.Social;

/// <summary>Somebody has looked over a wall of the player's.</summary>
public sealed class InboxScoutEntry : View
{
    LocalizedLabel messageLabel, playerLabel, dateLabel;
    Place location;

    protected override Component Build(Layout ui) => ui.Card(
    [
        ui.Icon("icon_report_scout", 32),
        ui.Column([messageLabel = ui.Strong(), playerLabel = ui.Small()], 0).Grow(),
        dateLabel = ui.SmallValue(Tone.Quiet),
        location = ui.WayTo(),
    ], Grid.Gap);

    public void Init(InboxMessageDetailsScoutDefensive.InfoScout info)
    {
        messageLabel.Refresh("text_enemy_scouted", LocalizationHandler.GetMapLocationName(info.location.entity));
        playerLabel.RefreshExplicit(Markup.Literal(GameFormatHelper.FormatPlayerName(info.enemy.name, info.enemy.guildTag)));
        dateLabel.RefreshExplicit(InboxTexts.Format(info.scoutDate));
        location.Show(KingdomMapHelper.ConvertPoint(info.location.kingdom, info.location.xy));
    }
}

/// <summary>Gatherers have come home from a field.</summary>
public sealed class InboxGatherEntry : View
{
    LocalizedLabel locationLabel, dateLabel;
    Rows<LootEntry> loots;
    Place coordinates;

    protected override Component Build(Layout ui) => ui.Card(
    [
        ui.Icon("icon_report_gather", 32),
        ui.Column([locationLabel = ui.Strong(), dateLabel = ui.SmallValue(Tone.Quiet)], 0).Grow(),
        loots = ui.RowOf<LootEntry>(),
        coordinates = ui.WayTo(),
    ], Grid.Gap);

    public void Init(InboxMessageDetailsGather.InfoGather info)
    {
        var field = KingdomMapManager.Instance.GetResourceLocationContent(info.location.entity, info.location.lvl);
        var name = field is null ? "???" : LocalizationHandler.GetResourceLocationName(field.id);
        locationLabel.Refresh("text_named_level", name, $"{info.location.lvl}");
        dateLabel.RefreshExplicit(InboxTexts.Format(info.gatherDate));
        coordinates.Show(KingdomMapHelper.ConvertPoint(info.location.kingdom, info.location.xy));
        loots.Show(info.loots ?? [], loot => loot.lootId, (row, loot) => row.Show(loot.lootId, loot.amount));
    }
}

/// <summary>Carts have gone from one mate to another.</summary>
public sealed class InboxSupplyEntry : View
{
    LocalizedLabel senderLabel, receiverLabel, dateLabel;
    Rows<LootEntry> loots;

    protected override Component Build(Layout ui) => ui.Card(
    [
        ui.Icon("icon_report_supply", 32),
        ui.Column([senderLabel = ui.Strong("text_supply_from"), receiverLabel = ui.Strong("text_supply_to"),
            dateLabel = ui.SmallValue(Tone.Quiet)], 0).Grow(),
        loots = ui.RowOf<LootEntry>(),
    ], Grid.Gap);

    public void Init(InboxMessageDetailsSupply.InfoSupply info)
    {
        senderLabel.RefreshParams(NameOf(info.sendBy));
        receiverLabel.RefreshParams(NameOf(info.sendTo));
        dateLabel.RefreshExplicit(InboxTexts.Format(info.supplyDate));
        loots.Show(info.loots ?? [], loot => loot.lootId, (row, loot) => row.Show(loot.lootId, loot.amount));
    }

    static string NameOf(InboxMessageDetailsSupply.Player player) =>
        Markup.Literal(GameFormatHelper.FormatPlayerName(player.name, player.tag));
}
