using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Social;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Which place a window is about. A press tells the others in the chat of it.</summary>
public sealed partial class PositionDisplay(Window? owner) : View
{
    public void Show(KingdomMapPoint? point) => place.Show(point);

    void ActionGoToCoord(KingdomMapPoint point) =>
        WindowController.Instance.Open(owner, Window.Type.Chat, data: new ChatWindow.Data(point));
}

static class PositionWords
{
    extension(Layout ui)
    {
        public PositionDisplay Position(Window? owner = null) => ui.Make(new PositionDisplay(owner));

        /// <summary>A press offers to look at the place on the map.</summary>
        public Place WayTo() => ui.Place(point => CommonWindows.ShowCoordMovePrompt(null, point));
    }
}
