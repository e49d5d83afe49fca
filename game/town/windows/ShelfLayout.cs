namespace Ostrevalde.Game.Ui;

public sealed partial class Layout
{
    /// <summary>A dark strip along an edge of the screen.</summary>
    public Component Shelf(ReadOnlySpan<Component> parts) => Face("Shelf", Kit.Float, Ground.Night, new Column(0, Grid.Unit), parts);

    /// <summary>What does not fit beside each other is pushed sideways.</summary>
    public ScrollView ScrollAcross(Component content) => Group("ScrollAcross", new ScrollView(ScrollWays.Across), [content]);
}
