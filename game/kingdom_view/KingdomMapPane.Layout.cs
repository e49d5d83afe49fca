namespace Ostrevalde.Game.KingdomView;

partial class KingdomMapPane
{
    SearchGroup searchGroup;
    Component guestFlag;
    LocalizedLabel guestFlagKingdom;
    KingdomMapGoToCastlePin gotoCastlePin;
    LoadingBlendOverlay loadingBlend;

    protected override Component Build(Layout ui) => ui.Layers(
    [
        gotoCastlePin = ui.Make(new KingdomMapGoToCastlePin(ActionCenterCastle)),
        (searchGroup = ui.Make(new SearchGroup())).Pinned(Pin.At(0.5f, 0, 56)),
        guestFlag = ui.FloatButton([ui.Icon("icon_world", 24), guestFlagKingdom = ui.Strong(tone: Tone.Bright),
            ui.Small("text_guest_way_home", Tone.Bright)],
            new(16, 8, 16, 8), ActionGoHome, 12).Pinned(Pin.At(0.5f, 0, 112)),
        loadingBlend = ui.Make(new LoadingBlendOverlay()),
    ]);
}
