using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Guild;

/// <summary>A guild's banner: a cloth with a crest, in two colours.</summary>
public sealed class Banner : View
{
    Picture emblem = null!, shape = null!;

    static GuildContentHandler Content => ContentHandler.Instance.guildContent;

    protected override Component Build(Layout ui) => ui.Layers([shape = ui.Icon(size: 48), emblem = ui.Icon(size: 28)]);

    public void Refresh(GuildInfo.Banner banner)
    {
        (shape.Sprite, emblem.Sprite) = (ResourceHandler.Instance.GetSprite(banner.shape), ResourceHandler.Instance.GetSprite(banner.crest));
        var (cloth, crest) = (Find(Content.secondaryColors, banner.secondaryColor, SKColors.White), Find(Content.primaryColors, banner.primaryColor, SKColors.Red));
        (shape.Ink, emblem.Ink) = (_ => cloth, _ => crest);
    }

    static SKColor Find(GuildContent.BannerColor[] colors, string id, SKColor otherwise) => colors.Find(color => color.id == id)?.color ?? otherwise;
}
