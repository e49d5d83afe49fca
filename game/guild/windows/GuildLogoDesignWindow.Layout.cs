namespace Ostrevalde.Game.Guild;

partial class GuildLogoDesignWindow
{
    Banner bannerDisplay;
    Rows<BannerDesignEntry> shapes, crests, primaryColors, secondaryColors;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_guild_banner",
    [
        ui.Row(
        [
            ui.PaperDeep([ui.Space(), bannerDisplay = ui.Make(new Banner(224)), ui.Space()]),
            ui.Paper([ui.Scroll(
            [
                ui.Strong("text_banner_shape"), shapes = ui.GridRows<BannerDesignEntry>(),
                ui.Strong("text_banner_cloth"), secondaryColors = ui.GridRows<BannerDesignEntry>(),
                ui.Strong("text_banner_crest"), crests = ui.GridRows<BannerDesignEntry>(),
                ui.Strong("text_banner_thread"), primaryColors = ui.GridRows<BannerDesignEntry>(),
            ])]).Grow(),
        ]).Grow(),
        ui.Footer([ui.Button(Blue, "text_banner_random", ActionRandomize, "rotate"),
            ui.Button(Green, "button_confirm", ActionSubmitBanner)]),
    ]);
}
