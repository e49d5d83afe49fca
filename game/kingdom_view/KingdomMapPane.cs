namespace Ostrevalde.Game.KingdomView;

/// <summary>The kingdom's map, below everything else.</summary>
public sealed class KingdomMapPane : Window
{
    protected override Component Build(Layout ui) => ui.Space();
}
