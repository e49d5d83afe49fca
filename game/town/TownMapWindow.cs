namespace Ostrevalde.Game.Town;

/// <summary>The player's town, below everything else.</summary>
public sealed class TownMapWindow : Window
{
    protected override Component Build(Layout ui) => ui.Space();
}
