namespace Ostrevalde.Game.Heroes;

/// <summary>A hero to choose: by a press, or by carrying him to a place.</summary>
public sealed class SelectableHeroDisplay : HeroDisplay
{
    /// <summary>One of the places for chosen heroes, with no more than a face and a name.</summary>
    public bool IsPlace { get; init; }

    Component selectionIndicator;

    public Clickable clickable { get; private set; }
    public Draggable draggable { get; private set; }

    protected override Component Build(Layout ui)
    {
        var face = ui.Layers([Face(ui), selectionIndicator = ui.Icon("check", 48, Tone.Good)]);
        var card = IsPlace ? Place(ui, face) : Entry(ui, face);
        clickable = card.Object.Add(new Clickable());
        draggable = card.Object.Add(new Draggable());
        card.Object.Add(new Droppable());
        return card;
    }

    // With room for a name from the beginning, nothing below moves away from under a quick finger.
    Component Place(Layout ui, Component face)
    {
        var hero =
            ui.Column([ui.Row([ui.Space(), face, ui.Space()]), nameLabel = ui.SmallStrong(align: Align.Centre)], 12);
        return ui.Column([ui.Space(), hero, ui.Space()], 0).AtLeast(0, Size + 12 + Type.SmallStrong.Line);
    }

    Component Entry(Layout ui, Component face) =>
        ui.Card([face,
            ui.Column([nameLabel = ui.Strong(), supportLabel = ui.Small(),
                commandLabel = ui.Small("text_hero_command_more")], Grid.Half).Grow()], 12);

    /// <summary>Chosen already; he stands above.</summary>
    public void SetSelected(bool active)
    {
        selectionIndicator.IsActive = active;
        SetEnabled(!active);
    }

    public void SetMovable(bool canBeMoved)
    {
        clickable.IsEnabled = draggable.IsEnabled = canBeMoved;
    }
}
