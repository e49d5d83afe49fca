namespace Ostrevalde.Game.Session;

partial class RaterWindow
{
    Picture[] stars;
    Component rateGroup, feedbackGroup;
    TextField feedbackField;
    Rows<Item> rewards;
    ActionButton cancelButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_rater_title",
    [
        ui.Paper([rateGroup = Rating(ui), feedbackGroup = Feedback(ui)]).Grow(),
        ui.Footer([cancelButton = ui.Button(Normal, "text_rater_later", ButtonClose, name: "Later"),
            ui.Button(Green, "text_rater_submit", ActionSubmit)]),
    ]);

    Component Rating(Layout ui)
    {
        stars = [.. Enumerable.Range(1, MostStars)
            .Select(star => ui.IconButton("star", () => ActionSelect(star), $"Star{star}", size: 40))];
        return ui.Column(
        [
            ui.Body("text_rater_info", align: Align.Centre), ui.Night([ui.Row([ui.Space(), .. stars, ui.Space()])]),
            ui.Small("text_rater_reward", align: Align.Centre), ui.Row([ui.Space(), rewards = ui.RowOf<Item>(), ui.Space()]),
        ]);
    }

    Component Feedback(Layout ui) =>
        ui.Column([ui.Body("text_rater_feedback"),
            feedbackField = ui.Field(_ => { }, limit: 2000, lines: 6).Named("Feedback")]);
}
