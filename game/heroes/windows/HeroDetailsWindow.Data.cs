namespace Ostrevalde.Game.Heroes;

public partial class HeroDetailsWindow
{
    /// <param name="forceDemo">Shows the hero as he may become, also one whom the player has.</param>
    public sealed record Data(string heroId, bool forceDemo = false) : IData;
}
