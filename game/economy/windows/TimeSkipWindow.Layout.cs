namespace Ostrevalde.Game.Economy;

partial class TimeSkipWindow
{
    LocalizedLabel descriptionText, helpText;
    ProgressBar progressBar;
    Component helpObject, skipHardEntry, skipAutoEntry;
    ActionButton hardButton;
    Rows<TimeSkipItemEntry> itemEntries;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_button_speed_up",
    [
        ui.Paper(
        [
            descriptionText = ui.Heading(align: Align.Centre),
            progressBar = ui.Meter(),
            helpObject = ui.Row([ui.Space(), ui.Icon("help", 20), helpText = ui.Small(), ui.Space()]),
        ], gap: Grid.Unit),
        ui.Paper([ui.Scroll(
        [
            skipHardEntry = Entry(ui, "skip", "text_timeskip_hard", "text_timeskip_hard_desc",
                hardButton = ui.Price("dynamic_single", TimeSkipUseHard)),
            skipAutoEntry = Entry(ui, "auto", "text_timeskip_auto", "text_timeskip_auto_desc",
                ui.Button(Green, "text_timeskip_auto_button", ActionAutoUse)),
            itemEntries = ui.Rows<TimeSkipItemEntry>(),
        ], Grid.Unit)]).Grow(),
    ]);

    static Component Entry(Layout ui, string icon, string titleId, string textId, Component button) =>
        ui.Card([ui.Icon(icon, 40), ui.Column([ui.Strong(titleId), ui.Small(textId)], gap: 0).Grow(), button], gap: 12);
}
