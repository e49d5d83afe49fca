
namespace Ostrevalde.Game.Session;

partial class AccountMigrationWindow
{
    Rows<AccountMigrationEntry> accountEntries;
    ActionButton button;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_migration_title",
    [
        ui.Paper([ui.Body("text_migration_info"), accountEntries = ui.List<AccountMigrationEntry>("")]).Grow(),
        ui.Footer([button = ui.Button(Green, "button_confirm", ActionConfirm)]),
    ]);
}
