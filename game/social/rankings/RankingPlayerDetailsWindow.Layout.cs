namespace Ostrevalde.Game.Social;

partial class RankingPlayerDetailsWindow
{
    Portrait avatar;
    LocalizedLabel mightLabel, killsLabel, guildLabel;
    ActionButton guildButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "",
    [
        ui.Paper([ui.Row([avatar = ui.Portrait(136), ui.Column([Figure(ui, "might", "text_might", out mightLabel), Figure(ui, "attack", "text_kills", out killsLabel), Figure(ui, "guild", "text_guild", out guildLabel)]).Grow()], Grid.Gap)]).Grow(),
        ui.Footer(
        [
            ui.Button(Blue, "text_button_write", ActionMail, "inbox"),
            guildButton = ui.Button(Blue, "text_guild", ActionGuild, "guild"),
        ]),
    ]);

    static Card Figure(Layout ui, string icon, string textId, out LocalizedLabel value) => ui.Card([ui.Icon(icon), ui.Body(textId).Grow(), value = ui.Strong(align: Align.Right)]);
}
