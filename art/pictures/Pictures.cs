namespace Ostrevalde.Art;

/// <summary>All pictures by the ids that windows and content tables use. Nothing is painted before it is shown.</summary>
public static class Pictures
{
    static readonly Lazy<Dictionary<string, Sprite>> all = new(Collect);

    /// <summary>Currencies inside of texts.</summary>
    static readonly Dictionary<string, string> inTexts = new()
    {
        ["sprite_premium"] = "icon_hard_currency", ["sprite_guild"] = "icon_guild_coins", ["sprite_time"] = "time",
    };

    public static Sprite? Find(string id)
    {
        id = inTexts.GetValueOrDefault(id, id);
        return all.Value.GetValueOrDefault(id) ?? (Icons.Has(id) ? Icons.Of(id) : null);
    }

    /// <summary>Everything but the one-coloured signs of <see cref="Icons"/>.</summary>
    public static IEnumerable<Sprite> All => all.Value.Values;

    // The first picture under an id stays.
    static Dictionary<string, Sprite> Collect()
    {
        var found = new Dictionary<string, Sprite>();
        foreach (var picture in Goods.All.Concat(Portraits.All).Concat(Heraldry.All).Concat(Scenery.All)
            .Concat(Occasions.All).Concat(Flags.All).Concat(Battles.All)
            .Concat([Signs.Arrow, Signs.Back])) found.TryAdd(picture.Name, picture);
        return found;
    }
}
