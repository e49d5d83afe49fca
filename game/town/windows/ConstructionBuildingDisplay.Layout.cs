namespace Ostrevalde.Game.Town;

partial class ConstructionBuildingDisplay
{
    Card card;
    LocalizedLabel labelText, descriptionText, timerText, quantText, lockedText;
    Picture buildingIcon;
    Rows<ConstructionCost> costs;

    protected override Component Build(Layout ui)
    {
        card = ui.TallCard(
        [
            labelText = ui.Strong(align: Align.Centre),
            ui.Row([buildingIcon = ui.Icon(size: 72),
                ui.Column([Line(ui, "size", descriptionText = ui.SmallStrong()),
                    Line(ui, "time", timerText = ui.SmallStrong()),
                    Line(ui, "icon_town", quantText = ui.SmallStrong())], gap: 4).Grow()]),
            costs = ui.GridRows<ConstructionCost>(),
            lockedText = ui.Small(align: Align.Centre),
        ], ButtonPressed).Fill();
        card.Rect.OwnWidth = 184;
        return card;
    }

    static Component Line(Layout ui, string icon, Component value) => ui.Row([ui.Icon(icon, 20), value.Grow()], 4);
}

partial class ConstructionCost
{
    Picture icon;
    CostLabel amount;

    protected override Component Build(Layout ui) =>
        ui.Row([icon = ui.Icon(size: 20), amount = ui.Make(new CostLabel())], 4);
}
