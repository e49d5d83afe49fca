namespace Ostrevalde.Game.Social;

partial class RankingPlayerDetailsWindow
{
    Person person;
    LocalizedLabel mightLabel, killsLabel;
    ActionButton guildButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_rankings_player",
    [
        ui.Paper(
        [
            person = ui.Person(),
            ui.Card([ui.Icon("might"), ui.Body("text_might").Grow(), mightLabel = ui.Value()]),
            ui.Card([ui.Icon("attack"), ui.Body("text_kills").Grow(), killsLabel = ui.Value()]),
        ]).Grow(),
        ui.Footer(
        [
            ui.Button(Blue, "text_button_write", ActionMail, "inbox"),
            guildButton = ui.Button(Blue, "text_guild", ActionGuild, "guild"),
        ]),
    ]);
}
