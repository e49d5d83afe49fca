using Ostrevalde.Game.Town;

namespace Ostrevalde.Game.Troops;

/// <summary>The page on which troops are trained and traps are built.</summary>
public partial class BuildingBaseTabUnitDisplay : BuildingBaseWindow.Tab
{
    public sealed record Data(UnitType unitType) : IData;

    protected override Component Build(Layout ui) => ui.Paper([ui.Body("text_not_open_yet", Tone.Quiet, Align.Centre)]);
}
