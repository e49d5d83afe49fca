using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

partial class BookmarkCreateWindow
{
    PositionDisplay position;
    Tabs<Bookmark.Type> kinds;
    TextField nameInput;
    LocalizedLabel fullLabel;
    ActionButton submitButtonPersonal, submitButtonGuild;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_title_bookmark",
    [
        ui.Row([position = ui.Position(this), ui.Space()]),
        ui.Paper([nameInput = ui.Field(ActionSetName, "text_bookmark_name"),
            kinds = ui.Choices<Bookmark.Type>("text_bookmark_type_", ActionSwitchType),
            fullLabel = ui.Body("text_bookmarks_full", Tone.Bad)]),
        ui.Footer([submitButtonGuild = ui.Button(Blue, "text_button_for_guild", ActionSubmitGuild, "guild"),
            submitButtonPersonal =
                ui.Button(Green, "text_button_remember", ActionSubmitPersonal, "star").OnEnter(nameInput)]),
    ]);
}
