namespace Ostrevalde.Game.Social;

partial class GuildDiplomacyWindow
{
    Rows<ChatLine> lines;
    ChatInput input;
    LocalizedLabel requirement;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.LargeLeft, "text_diplomacy",
    [
        ui.Paper([ui.Small("text_diplomacy_info"), lines = ui.List<ChatLine>("text_diplomacy_empty")]).Grow(),
        input = ui.Make(new ChatInput(text => Board.SendMessage(text))),
        requirement = ui.Strong("text_diplomacy_castle", Tone.Bad, Align.Centre),
    ]);
}
