namespace Ostrevalde.Game.Heroes;

partial class CampaignWindow
{
    enum Mode { Normal, Hard }

    Tabs<Mode> modes;
    Rows<ChapterDisplay> chapters;
    LocalizedLabel energyLabel;
    ActionButton milestoneButton;
    Badge milestoneShine;

    protected override Frame Build(Layout ui)
    {
        milestoneButton = ui.Button(Gold, "text_milestones", ActionMilestones, "gift");
        milestoneShine = ui.Badge(milestoneButton);
        return ui.Frame(FrameSize.Full, "text_campaign_title",
        [
            modes = ui.Tabs<Mode>("text_mode_", ActionMode, [chapters = ui.RowOf<ChapterDisplay>().Grow()]),
            ui.Footer([ui.Button(Blue, "text_stamina_refill", ActionRefillStamina, "add"), milestoneButton],
                ui.Row([ui.Icon("icon_stamina", 32), energyLabel = ui.Strong("text_stamina")])),
        ]);
    }
}
