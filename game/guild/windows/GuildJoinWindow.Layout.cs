using Ostrevalde.Rules;

namespace Ostrevalde.Game.Guild;

partial class GuildJoinWindow
{
    TextField nameInput, kingdomInput;
    ActionButton languageButton;
    Rows<GuildJoinEntry> rows;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_guild_search",
    [
        ui.Row(
        [
            nameInput = ui.Field(OnEditName, "text_guild_name_hint", Names.LongestGuild).Grow(2),
            kingdomInput = ui.Field(OnEditKingdom, "text_kingdom", 3),
            languageButton = ui.Button(Blue, "text_select_language", ActionChooseLanguage, name: "ChooseLanguage"),
            ui.Button(Green, "text_search", ActionSearchGuild).OnEnter(nameInput, kingdomInput),
        ]),
        ui.Paper([rows = ui.List<GuildJoinEntry>("text_no_guilds")]).Grow(),
    ]);
}
