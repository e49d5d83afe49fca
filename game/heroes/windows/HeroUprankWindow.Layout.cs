namespace Ostrevalde.Game.Heroes;

partial class HeroUprankWindow
{
    LocalizedLabel rankFromLabel, rankToLabel;
    ActionButton hardButton, normalButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "text_hero_uprank",
    [
        ui.Paper(
        [
            ui.Row([ui.Space(), ui.Icon("star", 40), rankFromLabel = ui.Figure(), ui.Icon(Signs.Arrow, 24),
                rankToLabel = ui.Award(), ui.Space()], Grid.Gap),
            ui.Body("text_hero_uprank_desc", align: Align.Centre),
        ]),
        ui.Footer([hardButton = ui.Price("text_hero_uprank_now", ActionConfirmHard),
            normalButton = ui.Button(Green, "text_hero_uprank_time", ActionConfirm, "time")]),
    ]);
}
