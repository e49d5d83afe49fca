namespace Ostrevalde.Game.Guild;

partial class GuildSettingsWindow
{
    LocalizedLabel recruitText, rankNote;
    ActionButton recruitButton, changeNameButton, changeTagButton, changeMessageButton, changeLogoButton,
        changeLanguageButton, changeKingdomButton, leaveButton, disbandButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_guild_settings",
    [
        ui.Paper([ui.Scroll(
        [
            ui.Card([recruitText = ui.Strong().Grow(),
                recruitButton = ui.Button(Blue, "text_change", ActionToggleRecruitment).Awaiting(RequestTag.Guild)]),
            ui.Cells(
            [
                changeMessageButton = ui.Button(Blue, "text_guild_edit_message", ActionChangeGuildMessage),
                changeLogoButton = ui.Button(Blue, "text_guild_banner", ActionOpenLogoDesign),
                changeNameButton = ui.Button(Blue, "text_guild_edit_name", ActionChangeGuildName, "rename"),
                changeTagButton = ui.Button(Blue, "text_guild_edit_tag", ActionChangeGuildTag, "rename"),
                changeLanguageButton = ui.Button(Blue, "text_language", ActionChangeLanguage),
                changeKingdomButton = ui.Button(Blue, "text_change_kingdom", ActionChangeHomeKingdom, "map"),
            ]),
            rankNote = ui.Small("text_guild_rank_note"),
        ])]).Grow(),
        ui.Footer([leaveButton = ui.Button(Red, "text_guild_leave", ActionLeaveGuild),
            disbandButton = ui.Button(Red, "text_guild_disband", ActionDisbandGuild)],
            info: ui.Button(Blue, "text_guild_public_info", ActionOpenPublicInfo, "info")),
    ]);
}
