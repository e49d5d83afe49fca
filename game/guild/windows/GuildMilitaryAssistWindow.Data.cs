namespace Ostrevalde.Game.Guild;

public partial class GuildMilitaryAssistWindow
{
    public sealed record Data(MilitaryAssist.Type assistType) : Window.IData;
}
