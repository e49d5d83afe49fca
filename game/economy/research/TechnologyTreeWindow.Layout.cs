namespace Ostrevalde.Game.Economy;

partial class TechnologyTreeWindow
{
    Tabs<string> categories;
    ScrollArea scroll;
    TechnologyMap map;
    Rows<TechnologyNode> nodes;
    Component progressObject;
    LocalizedLabel restLabel, progressLabel, progressLevel, progressTimer;
    Picture progressIcon;
    ProgressBar progressBar;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Full, "text_building_name_academy",
    [
        categories = ui.Tabs(TechnologyUtility.GetCategories(), LocalizationHandler.GetResearchCategoryId,
            ActionCategorySelected, [scroll = ui.Scroll([Tree(ui)])]),
        restLabel = ui.Body("text_research_rest", Tone.Quiet, Align.Centre),
        progressObject = Studied(ui),
    ]);

    Component Tree(Layout ui)
    {
        var tree = new SceneObject("Tree");
        map = tree.Add(new TechnologyMap());
        return nodes = tree.Add(new Rows<TechnologyNode>(tree, null));
    }

    Component Studied(Layout ui)
    {
        var slot = ui.Slot([progressIcon = ui.Icon(size: 32, tone: Tone.Plain)], 48);
        slot.Piece = Kit.Green;
        return ui.Row(
        [
            slot,
            ui.Column(
            [
                ui.Row([progressLabel = ui.Strong(), progressLevel = ui.Small().Grow(), ui.Icon("time", 20),
                    progressTimer = ui.SmallValue()]),
                progressBar = ui.Meter(),
            ], Grid.Half).Grow(),
            ui.Button(Red, "text_button_stop", ActionCancel),
            ui.Button(Green, "text_button_speed_up", ActionSpeedup, "skip"),
        ], Grid.Gap);
    }
}
