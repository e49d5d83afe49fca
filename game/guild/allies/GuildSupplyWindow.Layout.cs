namespace Ostrevalde.Game.Guild;

partial class GuildSupplyWindow
{
    Person receiver;
    Rows<UnitRow> resources;
    LocalizedLabel taxText, loadText, wayText;
    ActionButton sendButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_expedition_task_Supply",
    [
        ui.Paper([receiver = ui.Person(), resources = ui.List<UnitRow>("")]).Grow(),
        ui.Footer([sendButton = ui.Button(Green, "text_button_send", ActionSend, "exp_supply")
                .Awaiting(RequestTag.MapExpeditions)],
            info: ui.Column([loadText = ui.SmallStrong("text_supply_load"), taxText = ui.Small("text_supply_tax"),
                wayText = ui.Small()], gap: 0)),
    ]);
}
