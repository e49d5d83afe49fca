namespace Ostrevalde.Game.Economy;

// What the windows about research are told when they open.

public partial class TechnologyTreeWindow
{
    public sealed record Data(string? focusTechId = null) : Window.IData;
}

public partial class TechnologyDetailsWindow
{
    public sealed record Data(string id) : Window.IData;
}
