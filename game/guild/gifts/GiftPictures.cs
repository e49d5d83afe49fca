using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Guild;

public static class GiftPictures
{
    static readonly Dictionary<string, string> boxes = new()
    {
        ["guild_bronze_box"] = "icon_guild_box_01",
        ["guild_silver_box"] = "icon_guild_box_02",
        ["guild_gold_box"] = "icon_guild_box_03",
        ["guild_platinum_box"] = "icon_guild_box_04",
        ["guild_diamond_box"] = "icon_guild_box_05",
    };

    extension(CommonResources)
    {
        /// <summary>A gift shows its item, else its box, else how rare it is.</summary>
        public static Sprite? GetGiftIcon(string id, GuildGiftRarity? rarity = null) => CommonResources.GetItemIcon(id)
            ?? ResourceHandler.Instance.GetSprite(boxes.GetValueOrDefault(id))
            ?? (rarity > GuildGiftRarity.Hidden
                ? ResourceHandler.Instance.GetSprite($"icon_guild_gift_{(int)rarity:00}") : null)
            ?? ResourceHandler.Instance.GetSprite("icon_guild_gift");
    }
}
