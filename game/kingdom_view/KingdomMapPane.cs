namespace Ostrevalde.Game.KingdomView;

/// <summary>The kingdom's map, below everything else.</summary>
public sealed class KingdomMapPane : Window
{
    /// <param name="useGoto">Moves to the place; else the map stays where it was.</param>
    public sealed record Data(bool useGoto, int gotoK, int gotoX, int gotoY) : IData;

    protected override Component Build(Layout ui) => ui.Space();
}
