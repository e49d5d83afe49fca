namespace Ostrevalde.Game.Heroes;

public partial class HeroExpWindow
{
    public sealed record Data(string heroId) : IData;
}

public partial class HeroSoulWindow
{
    public sealed record Data(string heroId) : IData;
}

public partial class HeroUprankWindow
{
    /// <param name="rank">The present one.</param>
    public sealed record Data(string heroId, int rank) : IData;
}

public partial class HeroGearWindow
{
    public sealed record Data(string heroId, int slot, string gearId, bool equipped) : IData;
}
