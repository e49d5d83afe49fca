namespace Ostrevalde.Game.Social;

public partial class SendMessageWindow
{
    public sealed record Data(string initialTargetPlayerName = "", bool allowTargetChange = true,
        bool isGuildMessage = false) : Window.IData;
}
