namespace Ostrevalde.Game.Guild;

partial class GuildRallyWindow
{
    Tabs<Rally.RallyType> tabs;
    Rows<RallyEntry> attacks, defenses;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_rallies",
    [
        tabs = ui.Tabs<Rally.RallyType>("text_rally_", ActionSwitch, page:
        [
            attacks = ui.List<RallyEntry>("text_no_rally_attack"),
            defenses = ui.List<RallyEntry>("text_no_rally_defense"),
        ]),
    ]);
}
