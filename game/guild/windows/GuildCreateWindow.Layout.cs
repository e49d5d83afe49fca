using Ostrevalde.Rules;

namespace Ostrevalde.Game.Guild;

partial class GuildCreateWindow
{
    TextField guildName, guildTag;
    LocalizedLabel guildNameError, guildTagError;
    Banner guildBanner;
    ActionButton languageButton, createButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Medium, "text_guild_create",
    [
        ui.Paper([ui.Row(
            [ui.Column([guildBanner = ui.Make(new Banner(136)),
                ui.Button(Blue, "text_guild_banner", ActionOpenLogoDesign)]), NameAndTag(ui).Grow()],
                Grid.Gap)]).Grow(),
        ui.Footer(
            [createButton = ui.Button(Green, "text_guild_create", ActionCreateGuild).OnEnter(guildName, guildTag)]),
    ]);

    Component NameAndTag(Layout ui)
    {
        guildName = ui.Field(_ => OnType(), "text_guild_name_hint", Names.LongestGuild).Named("GuildName");
        guildTag = ui.Field(_ => OnType(), "text_guild_tag_hint", Names.TagLength).Named("GuildTag");
        guildName.Ended = guildTag.Ended = _ => OnFinishEditing();
        return ui.Column(
        [
            ui.Small("text_guild_edit_name_rules"), guildName, guildNameError = ui.Small(tone: Tone.Bad),
            ui.Small("text_guild_edit_tag_rules"), guildTag, guildTagError = ui.Small(tone: Tone.Bad),
            ui.Row([ui.Body("text_language").Grow(),
                languageButton = ui.Button(Blue, "", ActionChangeLanguage, name: "ChangeLanguage")]),
        ]);
    }
}
