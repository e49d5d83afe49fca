namespace Ostrevalde.Game.KingdomView;

partial class SearchGroup
{
    TextField inputK, inputX, inputY;

    protected override Component Build(Layout ui) => ui.Float(
    [
        ui.Small("text_search_kingdom", Tone.Bright), inputK = ui.Field(ActionSetK, limit: 4).AtLeast(48, 40),
        ui.Small("text_search_x", Tone.Bright), inputX = ui.Field(ActionSetX, limit: 5).AtLeast(64, 40),
        ui.Small("text_search_y", Tone.Bright), inputY = ui.Field(ActionSetY, limit: 5).AtLeast(64, 40),
        ui.IconButton("map", ActionSearch), ui.IconButton("star", ActionBookmark),
    ], new(12, 0, 4, 0), 4);
}
