using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Economy;

public partial class TimeSkipWindow
{
    /// <param name="operation">None for marches and for the wall's repair.</param>
    /// <param name="secondsLeftToClose">When less time is left, there is nothing more to win.</param>
    public sealed record Data(TimeSkipTarget target, IOperation? operation = null, string expeditionId = "",
        int secondsLeftToClose = 2) : Window.IData;
}
