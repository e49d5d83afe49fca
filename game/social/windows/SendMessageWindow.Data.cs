namespace Ostrevalde.Game.Social;

public partial class SendMessageWindow
{
    public sealed record Data(string initialTargetPlayerName) : Window.IData;
}
