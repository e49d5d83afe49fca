namespace Ostrevalde.Game.Social;

partial class RankingPlayerDetailsWindow
{
    Portrait avatar;
    Stat might, kills, guild;
    ActionButton guildButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper([ui.Row(
            [avatar = ui.Portrait(136), ui.Column([might = ui.Stat(), kills = ui.Stat(), guild = ui.Stat()]).Grow()],
            Grid.Gap)]).Grow(),
        ui.Footer(
        [
            ui.Button(Blue, "text_button_write", ActionMail, "inbox"),
            guildButton = ui.Button(Blue, "text_guild", ActionGuild, "guild"),
        ]),
    ]);
}
