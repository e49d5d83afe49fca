using Ostrevalde.Game.Content;

namespace Ostrevalde.Game.Guild;

/// <summary>Makes a banner: a cloth and a crest, each in a colour.</summary>
public sealed partial class GuildLogoDesignWindow : Window
{
    public sealed record Data(GuildBanner initialBanner, Action<GuildBanner> bannerCallback) : IData;

    static GuildContentHandler Content => ContentHandler.Instance.guildContent;

    Data currentData = new(new("", "", "", ""), _ => { });
    GuildBanner designedBanner = new("", "", "", "");

    public override void SetData(IData? data)
    {
        currentData = (Data)data!;
        designedBanner = currentData.initialBanner;
        Refresh();
    }

    public override void Refresh()
    {
        bannerDisplay.Refresh(designedBanner);
        ShowSigns(shapes, Palette.White, Content.bannerShapeOptions, designedBanner.shape,
            id => designedBanner with { shape = id });
        ShowSigns(crests, Palette.Ink, Content.bannerCrestOptions, designedBanner.crest,
            id => designedBanner with { crest = id });
        ShowColors(primaryColors, Content.primaryColors, designedBanner.primaryColor,
            id => designedBanner with { primaryColor = id });
        ShowColors(secondaryColors, Content.secondaryColors, designedBanner.secondaryColor,
            id => designedBanner with { secondaryColor = id });
    }

    // Nobody can choose what has no picture.
    void ShowSigns(Rows<BannerDesignEntry> rows, SKColor color, string[] options, string current,
        Func<string, GuildBanner> change) =>
        rows.Show(options.Where(id => ResourceHandler.Instance.GetSprite(id) is not null), id => id,
            (row, id) => row.Show(ResourceHandler.Instance.GetSprite(id), color, id == current, () => Choose(change(id))));

    void ShowColors(Rows<BannerDesignEntry> rows, GuildContent.BannerColor[] options, string current,
        Func<string, GuildBanner> change) =>
        rows.Show(options, option => option.id,
            (row, option) => row.Show(null, option.color, option.id == current, () => Choose(change(option.id))));

    void Choose(GuildBanner banner)
    {
        designedBanner = banner;
        Refresh();
    }

    void ActionRandomize() => Choose(Banner.GetRandomBanner());

    void ActionSubmitBanner()
    {
        currentData.bannerCallback(designedBanner);
        Windows.CloseTop(this);
    }
}
