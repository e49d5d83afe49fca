namespace Ostrevalde.Game.Session;

partial class UserProfileWindow
{
    Picture land;
    ModelPreviewer preview;
    LocalizedLabel nameLabel, guildLabel, levelLabel, mightLabel, killsLabel;
    Portrait avatarPic;
    ProgressBar experienceBar;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Large, "text_profile_title",
    [
        ui.Row(
        [
            ui.Layers([land = ui.Backdrop(), preview = ui.Model(400, hasStand: true)]).Fill().Grow(),
            Figures(ui).Grow(),
        ], Grid.Gap).Grow(),
        ui.Footer(
        [
            ui.Button(Blue, "text_profile_more", ActionMoreStats),
            ui.Button(Blue, "text_profile_leader", ActionChooseLeader, "leader"),
        ]),
    ]);

    Component Figures(Layout ui) => ui.Paper(
    [
        ui.Row([avatarPic = ui.Portrait(80),
            ui.Column([nameLabel = ui.Heading(), guildLabel = ui.Body(tone: Tone.Quiet)]).Grow(),
            ui.IconButton("rename", ActionRename)], Grid.Gap),
        ui.Row([ui.Strong("text_profile_level"), levelLabel = ui.Value(Tone.Bright), experienceBar = ui.Meter().Grow()]),
        Sum(ui, "might", "text_profile_might", out mightLabel),
        Sum(ui, "attack", "text_profile_kills", out killsLabel),
    ]);

    /// <summary>What a player is proud of, large.</summary>
    static Component Sum(Layout ui, string icon, string textId, out LocalizedLabel value) => ui.Card(
    [
        ui.Icon(icon, 72),
        ui.Column([value = ui.Figure(), ui.Body(textId, Tone.Quiet)], gap: 0).Grow(),
    ], Grid.Gap).Grow();
}
