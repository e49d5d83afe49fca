namespace Ostrevalde.Game.Guild;

partial class GuildHelpWindow
{
    HelpEntry construction, research;
    Rows<HelpEntry> allies;
    LocalizedLabel coinsText, resetText;
    ProgressBar coins;
    ActionButton helpAllButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_guild_help",
    [
        ui.RowOrColumn([construction = ui.Make(new HelpEntry()).Grow().Fill(),
            research = ui.Make(new HelpEntry()).Grow().Fill()]),
        ui.Paper([allies = ui.List<HelpEntry>("text_no_help_requests")]).Grow(),
        ui.Footer([helpAllButton = ui.Button(Green, "text_help_all", ActionHelpAll, "help")], info: Coins(ui)),
    ]);

    Component Coins(Layout ui) =>
        ui.Column([ui.Row([coinsText = ui.SmallStrong("text_coins_today").Grow(),
            resetText = ui.Small("text_coins_reset")]), coins = ui.Meter()], gap: 4).Grow();
}
