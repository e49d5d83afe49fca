namespace Ostrevalde.Game.KingdomView;

public partial class KingdomMapExpeditionWindow
{
    public sealed record Data(string expeditionID) : Window.IData;
}
