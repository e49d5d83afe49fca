namespace Ostrevalde.Game.Session;

partial class UserCreateWindow
{
    const float FigureWidth = 176, FigureHeight = 224;

    Picture herald;
    LocalizedLabel nameRulesLabel, errorLabel, restoreLabel;
    Component workingGroup;
    TextField nameField;
    ActionButton submitButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_create_user_title",
    [
        ui.Paper(
        [
            ui.Row(
            [
                ui.PaperDeep([herald = ui.Backdrop(FigureWidth, FigureHeight)]),
                ui.Column([ui.Space(), ui.Heading("text_create_user_info"), ui.Space(), NameField(ui), ui.Space()]).Grow(),
            ], Grid.Margin).Grow(),
            Restore(ui),
        ]).Grow(),
        ui.Footer([workingGroup = ui.Wheel(32),
            submitButton = ui.Button(Green, "text_create_user_submit", ActionCreate).OnEnter(nameField)],
            info: ui.LinkButton("text_privacy", OperatorPages.PrivacyPolicy, "Privacy")),
    ]);

    Component NameField(Layout ui)
    {
        nameField = ui.Field(OnEdit, "text_create_user_hint", GameConstants.MaxUserNameLength).Named("NameField");
        nameField.Selected = InputSelected;
        return ui.Column(
            [nameField, nameRulesLabel = ui.Small("text_create_user_rules"), errorLabel = ui.Small(tone: Tone.Bad)]);
    }

    Component Restore(Layout ui) =>
        ui.Card([restoreLabel = ui.Body("text_restore_prompt").Grow(), ui.Icon(Signs.Arrow, 16, Tone.Quiet)],
            pressed: ActionRestore).Named("Restore");
}
