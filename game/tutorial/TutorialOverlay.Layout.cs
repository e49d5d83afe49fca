namespace Ostrevalde.Game.Tutorial;

partial class TutorialOverlay
{
    const float ArrowHigh = 104, ArrowWide = ArrowHigh * 0.8f, SpeechWide = 472, PromptHigh = 20;

    Picture arrow, portrait;
    Component advisor, continuation, ready;
    LocalizedLabel order, remark, prompt;

    protected override Component Build(Layout ui)
    {
        arrow = Layout.New("Arrow").Add(new Picture(ArrowWide, ArrowHigh) { Sprite = Guidance.Arrow }).Pinned(default);
        // She stands behind what she says: the paper hides where the picture ends.
        portrait = Layout.New("Portrait").Add(new Picture(374, 480) { Sprite = ResourceHandler.Instance.GetSprite("advisor") })
            .Pinned(new(0, 0, 0, 1, Grid.Gap, Grid.Gap));
        var speech = ui.Paper(
        [
            ui.Row([ui.Strong("tutorial_advisor"), ui.Small("tutorial_advisor_work")]),
            order = ui.Figure(),
            remark = ui.Body(),
            continuation = ui.Row([ui.Space(), ready = ui.Row(
                [prompt = ui.SmallStrong(tone: Tone.Quiet), ui.Icon(Signs.Arrow, 12, Tone.Quiet)]).Named("Continue")])
                .AtLeast(0, PromptHigh),
        ], Grid.Half);
        speech.Rect.OwnWidth = SpeechWide;
        return ui.Layers([arrow, advisor = ui.Layers([portrait, speech]).Pinned(default)]);
    }
}
