using static Ostrevalde.Game.Heroes.CampaignData;

namespace Ostrevalde.Game.Heroes;

public partial class ChapterWindow
{
    /// <param name="stage">None: the last one that is open.</param>
    public sealed record Data(Chapter chapter, CampaignData.Stage? stage = null) : IData;
}
