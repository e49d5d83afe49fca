namespace Ostrevalde.Game.Guild;

partial class GuildMembersListWindow
{
    Rows<MemberEntry> rows;
    Component info;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_members",
    [
        ui.Paper([rows = ui.List<MemberEntry>("text_no_members")]).Grow(),
        info = ui.Footer([], info: ui.Button(Blue, "text_popup_applications_title", ActionInfo, "info")),
    ]);
}
