namespace Ostrevalde.Game.Economy;

partial class TechnologyDetailsWindow
{
    Panel slot;
    Picture icon;
    LocalizedLabel descLabel, researchTime;
    ProgressBar levelProgressBar;
    Rows<Stat> effects;
    RequirementList requirements;
    Component requirementGroup, footer;
    ActionButton researchNormalButton, researchHardButton;
    Running running;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "",
    [
        ui.Paper([ui.Scroll(
        [
            ui.Row([slot = ui.Slot([icon = ui.Icon(size: 56, tone: Tone.Plain)], 80),
                ui.Column([descLabel = ui.Body(), levelProgressBar = ui.Meter()]).Grow()], Grid.Gap),
            effects = ui.Rows<Stat>(),
            requirementGroup = ui.Column([requirements = ui.Make(new RequirementList())]),
        ])]).Grow(),
        running = ui.Running(ActionCancel, ActionRequestHelp, ActionShortenActive),
        footer = ui.Footer(
        [
            researchHardButton = ui.Price("text_building_upgrade_now", ActionResearchTechHard)
                .Awaiting(RequestTag.Research),
            researchNormalButton = ui.Button(Green, "text_button_research", ActionResearchTech, "icon_research")
                .Awaiting(RequestTag.Research),
        ], ui.Row([ui.Icon("time", 20), researchTime = ui.Value()])),
    ]);
}
