using Ostrevalde.Rules;

namespace Ostrevalde.Game.Guild;

partial class GuildMemberWindow
{
    Portrait avatar;
    Picture rankIcon;
    Stat level, might, kills;
    Component generalPage, rankPage;
    LocalizedLabel rankNote;
    ActionButton[] ranks;
    ActionButton promoteButton, kickButton, transferButton, takeoverButton, confirmButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "",
    [
        ui.Paper([ui.Scroll(
        [
            ui.Row([ui.Column([avatar = ui.Portrait(136), rankIcon = ui.Icon(size: 40)]),
                ui.Column([level = ui.Stat(), might = ui.Stat(), kills = ui.Stat()]).Grow()], Grid.Gap),
            rankPage = RankPage(ui),
        ])]).Grow(),
        generalPage = ui.Cells(
        [
            kickButton = ui.Button(Red, "text_kick", ActionKick),
            takeoverButton = ui.Button(Red, "text_dismiss_leader", ActionTakeoverLeader),
            ui.Button(Blue, "text_button_write", ActionOpenMail, "inbox"),
            promoteButton = ui.Button(Blue, "text_change_rank", ActionPromote, "might"),
            transferButton = ui.Button(Blue, "text_transfer_leadership", ActionTransferLeader, "leader"),
        ]),
        rankNote = ui.Small("text_guild_rank_note"),
    ]);

    Component RankPage(Layout ui)
    {
        ranks = [.. Enumerable.Range(GuildRules.Newcomer, GuildRules.Leader)
            .Select(rank => ui.Button(Blue, "text_rank", () => ActionRankSelected(rank), name: $"Rank{rank}"))];
        return ui.Column([ui.Heading("text_change_rank"), ui.Cells(ranks),
            ui.Footer([confirmButton = ui.Button(Green, "button_confirm", ActionConfirm)])]);
    }
}
