using System.Runtime.CompilerServices;

namespace Ostrevalde.Game.Guild;

partial class GuildAssistWindow
{
    Card supplyCard, reinforceCard;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_guild_assist",
    [
        ui.Paper(
        [
            Way(ui, "help", "text_help_works", "text_help_works_info", ActionOpenGuildHelp),
            supplyCard = Way(ui, "exp_supply", "text_expedition_task_Supply", "text_supply_info", ActionPrepareSendSupplies),
            Way(ui, "exp_garrison", "text_send_garrison", "text_garrison_info", ActionPrepareSendGarrison),
            reinforceCard = Way(ui, "exp_reinforce", "text_reinforce_ally", "text_reinforce_info", ActionOpenGuildReinforce),
        ], gap: Grid.Unit).Grow(),
    ]);

    static Card Way(Layout ui, string icon, string textId, string infoId, Action pressed,
        [CallerArgumentExpression(nameof(pressed))] string name = "") =>
        ui.Card([ui.Icon(icon, 40, Tone.Plain), ui.Column([ui.Strong(textId), ui.Small(infoId)], gap: 0).Grow(),
            ui.Icon(Signs.Arrow, 16, Tone.Quiet)], Grid.Gap, pressed).Named(name["Action".Length..]);
}
