namespace Ostrevalde.Game.Session;

partial class UserProfileWindow
{
    LocalizedLabel nameLabel, guildLabel, levelLabel, mightLabel, killsLabel;
    Portrait avatarPic;
    ModelPreviewer preview;
    ProgressBar experienceBar;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_profile_title",
    [
        ui.Row([Leader(ui), Figures(ui).Grow()], Grid.Gap).Grow(),
        ui.Footer([ui.Button(Blue, "text_profile_more", ActionMoreStats)]),
    ]);

    Component Leader(Layout ui) => ui.PaperDeep(
    [
        ui.Space(), preview = ui.Model(), ui.Space(), ui.Button(Blue, "text_profile_leader", ActionChooseLeader, "leader"),
    ]);

    Component Figures(Layout ui) => ui.Paper(
    [
        ui.Row([avatarPic = ui.Portrait(80),
            ui.Column([nameLabel = ui.Heading(), guildLabel = ui.Body(tone: Tone.Quiet)]).Grow(),
            ui.IconButton("rename", ActionRename)], Grid.Gap),
        ui.Row([ui.Strong("text_profile_level"), levelLabel = ui.Value(Tone.Bright), experienceBar = ui.Meter().Grow()]),
        ui.Row([Sum(ui, "might", "text_profile_might", out mightLabel),
            Sum(ui, "attack", "text_profile_kills", out killsLabel)], Grid.Gap).Grow(),
    ]);

    /// <summary>What a player is proud of, large.</summary>
    static Component Sum(Layout ui, string icon, string textId, out LocalizedLabel value) => ui.PaperDeep(
    [
        ui.Space(), ui.Row([ui.Space(), ui.Icon(icon, 72), ui.Space()]), value = ui.Figure(align: Align.Centre),
        ui.Body(textId, Tone.Quiet, Align.Centre), ui.Space(),
    ]).Grow();
}
