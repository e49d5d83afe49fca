namespace Ostrevalde.Game.Guild;

partial class GuildMembersListWindow
{
    Rows<MemberEntry> rows;
    ActionButton infoButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_members",
    [
        ui.Paper([rows = ui.List<MemberEntry>("text_no_members")]).Grow(),
        infoButton = ui.Button(Blue, "text_popup_applications_title", ActionInfo, "info"),
    ]);
}
