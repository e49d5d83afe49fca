using System.Runtime.CompilerServices;

namespace Ostrevalde.Game.Guild;

partial class GuildAssistWindow
{
    Card supplyCard, reinforceCard;
    LocalizedLabel supplyInfo, reinforceInfo;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_guild_assist",
    [
        ui.Paper(
        [
            Way(ui, "help", "text_help_works", ui.Small("text_help_works_info"), ActionOpenGuildHelp),
            supplyCard = Way(ui, "exp_supply", "text_expedition_task_Supply", supplyInfo = ui.Small(),
                ActionPrepareSendSupplies),
            Way(ui, "exp_garrison", "text_send_garrison", ui.Small("text_garrison_info"), ActionPrepareSendGarrison),
            reinforceCard = Way(ui, "exp_reinforce", "text_reinforce_ally", reinforceInfo = ui.Small(),
                ActionOpenGuildReinforce),
        ], gap: Grid.Unit).Grow(),
    ]);

    static Card Way(Layout ui, string icon, string textId, LocalizedLabel info, Action pressed,
        [CallerArgumentExpression(nameof(pressed))] string name = "") =>
        ui.Card([ui.Icon(icon, 40, Tone.Plain), ui.Column([ui.Strong(textId), info], gap: 0).Grow(),
            ui.Icon(Signs.Arrow, 16, Tone.Quiet)], Grid.Gap, pressed).Named(name["Action".Length..]);
}
