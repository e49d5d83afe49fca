
namespace Ostrevalde.Game.Session;

partial class AccountRestoreWindow
{
    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_restore_title",
    [
        ui.Paper([ui.Body("text_restore_info")]).Grow(),
        ui.Footer([ui.Button(Blue, "text_restore_social", ActionFacebook, "friends")]),
    ]);
}
