namespace Ostrevalde.Game.Ui;

/// <summary>Pictures that depend on what the game knows about an id.</summary>
public static class CommonResources
{
    static readonly Dictionary<string, string> boxes = new()
    {
        ["guild_bronze_box"] = "icon_guild_box_01",
        ["guild_silver_box"] = "icon_guild_box_02",
        ["guild_gold_box"] = "icon_guild_box_03",
        ["guild_platinum_box"] = "icon_guild_box_04",
        ["guild_diamond_box"] = "icon_guild_box_05",
    };

    static ResourceHandler Resources => ResourceHandler.Instance;

    public static Sprite? GetItemIcon(string? itemId) => Resources.GetSprite(InventoryManager.Instance.GetItemContent(itemId)?.spriteId);
    public static Sprite? GetRaceIcon(string? race) => string.IsNullOrEmpty(race) ? null : Resources.GetSprite("icon_race_" + race);

    /// <summary>A gift shows its item, else its box, else how rare it is.</summary>
    public static Sprite? GetGiftIcon(string id, GuildGiftRarity? rarity = null) => GetItemIcon(id)
        ?? Resources.GetSprite(boxes.GetValueOrDefault(id))
        ?? (rarity > GuildGiftRarity.Hidden ? Resources.GetSprite($"icon_guild_gift_{(int)rarity:00}") : null)
        ?? Resources.GetSprite("icon_guild_gift");

    /// <summary>The figure that rides over the map: eight directions with eight pictures each.</summary>
    public static IReadOnlyList<Sprite> GetExpeditionAnimationSprites(ExpeditionTask task, ExpeditionStatus status)
    {
        var isTravelling = status == ExpeditionStatus.Travelling;
        return Marches.Find(task switch
        {
            ExpeditionTask.Gather => isTravelling ? "expd_anim_cargo_empty" : "expd_anim_cargo_full",
            ExpeditionTask.Supply => isTravelling ? "expd_anim_cargo_full" : "expd_anim_cargo_empty",
            ExpeditionTask.Scout => "expd_anim_scout",
            _ => "expd_anim_default",
        });
    }
}
