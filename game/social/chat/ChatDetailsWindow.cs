using Ostrevalde.Game.KingdomView;

namespace Ostrevalde.Game.Social;

/// <summary>One line, and what can be done with it: copy it, answer its writer, go where it leads.</summary>
public sealed class ChatDetailsWindow : Window
{
    public sealed record Data(ChatMessage message) : IData;

    ChatMessage? message;
    KingdomMapPoint? mapPoint;
    ChatLine line;
    Place placeButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Small, "text_chat",
    [
        ui.Paper([line = ui.Make(new ChatLine())]).Grow(),
        ui.Footer([ui.Button(Blue, "text_copy", ActionCopy), ui.Button(Blue, "text_button_write", ActionMail, "inbox"),
            placeButton = ui.Place(ActionCoords)]),
    ]);

    public override void SetData(IData? data)
    {
        message = ((Data)data!).message;
        mapPoint = ChatPlaces.Find(message.body);
        line.Show(message);
        placeButton.Show(mapPoint);
        placeButton.IsActive = mapPoint is not null;
    }

    void ActionCopy()
    {
        Notices.Tell(new("text_copied", allowDuplicates: false));
        ClipboardHelper.CopyToClipboard(message!.body);
    }

    void ActionMail()
    {
        var sender = message!.sender;
        Windows.ForceCloseTop(this);
        Windows.ForceOpen(this, Type.SendMessage, data: new SendMessageWindow.Data(sender.name, playerId: sender.id));
    }

    void ActionCoords(KingdomMapPoint place)
    {
        Windows.ForceCloseTop(this);
        Windows.ForceOpen(this, Type.KingdomMap,
            data: new KingdomMapPane.Data(true, place.kingdomId, place.coords.x, place.coords.y));
    }
}
