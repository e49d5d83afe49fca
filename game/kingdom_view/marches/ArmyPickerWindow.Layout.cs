using Ostrevalde.Game.Heroes;

namespace Ostrevalde.Game.KingdomView;

partial class ArmyPickerWindow
{
    Component heroGroup, firstGroup;
    Tabs<First> firsts;
    HeroSlot[] heroSlots;
    Rows<UnitRow> units;
    LocalizedLabel hint, size, capacity, travelTime, coalition;
    ActionButton autoButton, clearButton, shareButton, sendButton;

    protected override Frame Build(Layout ui)
    {
        heroSlots = [.. Enumerable.Range(0, GameConstants.MaxHeroesOnExpedition)
            .Select(_ => ui.Make(new HeroSlot { pressedCallback = this }))];
        return ui.Frame(FrameSize.Large, "text_title_army",
        [
            ui.Row([heroGroup = ui.Row([.. heroSlots]), hint = ui.Body(tone: Tone.Bright).Grow()], Grid.Gap),
            firstGroup = ui.Row([ui.Body("text_army_first", Tone.Bright),
                firsts = ui.Choices<First>("text_army_first_", ActionFirst)]),
            ui.Paper([units = ui.List<UnitRow>("text_army_none")]).Grow(),
            ui.Footer(
            [
                shareButton = ui.Button(Blue, "", ActionAutoSelectCycle),
                autoButton = ui.Button(Blue, "text_button_auto", ActionAutoSelect, "auto"),
                clearButton = ui.Button(Blue, "text_button_clear", ActionClear, "auto"),
                sendButton = ui.Button(Green, "text_button_send", ActionSend, "attack")
                    .Awaiting(RequestTag.MapExpeditions),
            ], Figures(ui)),
        ]);
    }

    Component Figures(Layout ui) => ui.Row(
    [
        ui.Icon("infantry", 20), size = ui.Value(Tone.Bright), ui.Icon("backpack", 20), capacity = ui.Value(Tone.Bright),
        ui.Icon("time", 20), travelTime = ui.Value(Tone.Bright), coalition = ui.SmallValue(Tone.Bright),
    ]);
}
