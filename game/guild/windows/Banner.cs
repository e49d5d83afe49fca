using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Guild;

/// <summary>A guild's banner: a cloth with a crest, in two colours.</summary>
public sealed class Banner(float size = 48) : View
{
    const float CrestShare = 0.58f;

    Picture emblem, shape;

    static GuildContentHandler Content => ContentHandler.Instance.guildContent;

    protected override Component Build(Layout ui) =>
        ui.Layers([shape = ui.Icon(size: size), emblem = ui.Icon(size: size * CrestShare)]);

    public void Refresh(GuildBanner banner)
    {
        shape.Sprite = ResourceHandler.Instance.GetSprite(banner.shape);
        emblem.Sprite = ResourceHandler.Instance.GetSprite(banner.crest);
        var cloth = Find(Content.secondaryColors, banner.secondaryColor, SKColors.White);
        var crest = Find(Content.primaryColors, banner.primaryColor, SKColors.Red);
        shape.Ink = _ => cloth;
        emblem.Ink = _ => crest;
    }

    public static GuildBanner GetRandomBanner()
    {
        static T Any<T>(T[] options) => options[World.Current.Random.Next(options.Length)];
        var shape = Any(Content.bannerShapeOptions);
        var crest = Any(Content.bannerCrestOptions);
        var primary = Any(Content.primaryColors).id;
        // A crest in the colour of its cloth can't be seen.
        return new(primary, Any([.. Content.secondaryColors.Where(color => color.id != primary)]).id, shape, crest);
    }

    static SKColor Find(GuildContent.BannerColor[] colors, string id, SKColor otherwise) =>
        colors.Find(color => color.id == id)?.color ?? otherwise;
}
