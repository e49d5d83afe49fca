namespace Ostrevalde.Game.Heroes;

partial class HeroLeaderSelectWindow
{
    Picture land;
    ModelPreviewer preview;
    LocalizedLabel heroNameLabel, unavailableGroup, leaderGroup;
    Rows<HeroSkillDisplay> passiveSkills;
    Rows<SelectableHeroDisplay> heroes;
    HeroSkillInfoBox skillInfoBox;
    ActionButton confirmButton;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Full, "text_leader_title",
    [
        ui.Row(
        [
            ui.Paper([ui.Scroll([heroes = ui.GridRows<SelectableHeroDisplay>()])]).Grow(),
            ui.Layers([land = ui.Backdrop(), preview = ui.Model(400, hasStand: true)]).Fill().Grow(),
            ui.Paper(
            [
                heroNameLabel = ui.Heading(),
                ui.Small("text_leader_skills"),
                ui.Layers(
                [
                    ui.Scroll([passiveSkills = ui.Rows<HeroSkillDisplay>()]),
                    skillInfoBox = ui.Make(new HeroSkillInfoBox()).Pinned(Pin.At(0.5f, 0)),
                ]).Grow(),
            ]).Grow(),
        ], Grid.Gap).Grow(),
        ui.Footer([confirmButton = ui.Button(Green, "text_leader_confirm", ActionConfirm, "leader")],
            ui.Layers([unavailableGroup = ui.Body("text_leader_unavailable", Tone.Bad),
                leaderGroup = ui.Body("text_leader_leads")])),
    ]);
}
