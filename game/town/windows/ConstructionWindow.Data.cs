namespace Ostrevalde.Game.Town;

public partial class ConstructionWindow
{
    /// <param name="focusedId">The type of building that the player looks for.</param>
    public sealed record Data(string? focusedId = null) : Window.IData;
}
