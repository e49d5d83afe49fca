namespace Ostrevalde.Game.Economy;

public partial class MissingResourceWindow
{
    /// <param name="targetAmount">What the player wants to have in the end.</param>
    public sealed record Data(string resourceId, long targetAmount) : Window.IData;
}
