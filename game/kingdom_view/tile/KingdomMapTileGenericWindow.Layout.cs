namespace Ostrevalde.Game.KingdomView;

partial class KingdomMapTileGenericWindow
{
    PositionDisplay position;
    Picture infoButton;
    LocalizedLabel abroad;
    Dictionary<Tab.Type, Tab> tabs;

    protected override Frame Build(Layout ui)
    {
        tabs = new()
        {
            [Tab.Type.Empty] = new KingdomMapTileGenericTabEmpty(),
            [Tab.Type.Resource] = new KingdomMapTileGenericTabResource(),
            [Tab.Type.Scout] = new KingdomMapTileGenericTabScout(),
            [Tab.Type.Info] = new KingdomMapTileGenericTabInfo(),
            [Tab.Type.Rally] = new KingdomMapTileGenericTabRally(),
            [Tab.Type.Camp] = new KingdomMapTileGenericTabCamp(),
            [Tab.Type.Castle] = new KingdomMapTileGenericTabCastle(),
        };
        foreach (var tab in tabs.Values) ui.Make(tab).IsActive = false;
        return ui.Frame(FrameSize.SmallRight, "",
        [
            ui.Row([position = ui.Position(this), ui.Space(), ui.IconButton("star", ActionCreateBookmark),
                infoButton = ui.IconButton("info", ActionInfo)]),
            .. tabs.Values,
            abroad = ui.Small("text_march_abroad"),
        ]);
    }
}
