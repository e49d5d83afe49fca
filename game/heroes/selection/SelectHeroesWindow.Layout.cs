namespace Ostrevalde.Game.Heroes;

partial class SelectHeroesWindow
{
    /// <summary>Wide enough for the longest skill, so that the heroes beside it stay where they are.</summary>
    const float EffectWidth = 264;

    SelectableHeroDisplay[] selectedHeroDisplays;
    Rows<SelectableHeroDisplay> heroes;
    Rows<HeroEffect> skillEffects;
    LocalizedLabel mightLabel, skillEffectNoneGroup, lockedHeroesInfo;
    protected ActionButton confirmButton;

    protected override Frame Build(Layout ui)
    {
        var figures = Figures(ui);
        figures.Rect.OwnWidth = EffectWidth;
        selectedHeroDisplays = [.. Enumerable.Range(0, GameConstants.MaxHeroesOnExpedition)
            .Select(place => ui.Make(new SelectableHeroDisplay { IsPlace = true }).Named($"place|{place}"))];
        return ui.Frame(FrameSize.Large, "text_select_heroes_title",
        [
            ui.PaperDeep([ui.Row([.. selectedHeroDisplays.Select(slot => slot.Grow())], Grid.Gap)]),
            ui.Row(
            [
                ui.Paper([ui.Scroll([heroes = ui.GridRows<SelectableHeroDisplay>()])]).Grow(),
                figures,
            ], Grid.Gap).Grow(),
            ui.Footer([confirmButton = ui.Button(Green, "button_confirm", ActionConfirmHeroes)],
                lockedHeroesInfo = ui.Body("text_select_heroes_away", Tone.Bad)),
        ]);
    }

    Component Figures(Layout ui) => ui.Paper(
    [
        mightLabel = ui.Heading("text_select_heroes_might"),
        skillEffectNoneGroup = ui.Small("text_select_heroes_no_effect"),
        ui.Scroll([skillEffects = ui.Rows<HeroEffect>()]),
    ]);
}
