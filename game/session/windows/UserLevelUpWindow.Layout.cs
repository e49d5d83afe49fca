namespace Ostrevalde.Game.Session;

partial class UserLevelUpWindow
{
    const float FeastHeight = 232, FigureWidth = 168, AwardSize = 184, ShineSize = 202;

    Picture leaderImage;
    BlinkAnimation glitter;
    LocalizedLabel levelFromDisplay, levelToDisplay, levelHeroDisplay;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "text_level_up_title",
    [
        Feast(ui),
        ui.Paper([ui.Row(
            [ui.Space(), ui.Icon("heroes", 32), levelHeroDisplay = ui.Strong("text_level_up_heroes"), ui.Space()])]),
        ui.Footer([ui.Button(Green, "button_okay", ButtonClose, name: "Okay")]),
    ]);

    Component Feast(Layout ui)
    {
        var (rays, plate, one, other) =
            (ui.Backdrop(height: FeastHeight), ui.Backdrop(AwardSize, AwardSize), Shine(ui), Shine(ui));
        rays.Sprite = ResourceHandler.Instance.GetSprite("feast");
        plate.Sprite = ResourceHandler.Instance.GetSprite("award");
        var award = ui.Layers([one, other, plate, levelToDisplay = ui.Award()]);
        award.Object.Ground = Ground.Gold;
        glitter = award.Object.Add(new BlinkAnimation(one, other, speed: 3, rotSpeed: 40));
        var levels = ui.Row([levelFromDisplay = ui.Figure(tone: Tone.Bright), ui.Icon(Signs.Arrow, 20, Tone.Bright), award]);
        return ui.Layers(
            [rays, ui.Row(
                [leaderImage = ui.Backdrop(FigureWidth, FeastHeight - 8), ui.Space(), levels, ui.Space()], gap: 0)]);
    }

    static Picture Shine(Layout ui) => ui.Icon("shine", ShineSize).Pinned(Pin.On(0.5f, 0.5f));
}
