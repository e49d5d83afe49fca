namespace Ostrevalde.Game.Economy;

public partial class StockpileWindow
{
    public sealed record Data(string resourceId) : Window.IData;
}
