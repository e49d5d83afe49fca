namespace Ostrevalde.Game.Session;

partial class AccountMigrationEntry
{
    LocalizedLabel nameLabel, lastActiveLabel, totalMightLabel;
    Component chosenGroup, deletedGroup;
    ActionButton chooseButton;

    protected override Component Build(Layout ui) => ui.Card(
    [
        ui.Column([nameLabel = ui.Strong(), lastActiveLabel = ui.Small("text_migration_last_active"),
            totalMightLabel = ui.Small("text_migration_might")], gap: 0).Grow(),
        chosenGroup = ui.Row([ui.Icon("check", tone: Tone.Good), ui.Strong("text_migration_chosen", Tone.Good)]),
        deletedGroup = ui.Strong("text_migration_deleted", Tone.Bad),
        chooseButton = ui.Button(Blue, "text_migration_choose", ActionPressed, name: "Choose"),
    ]);
}
