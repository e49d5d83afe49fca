namespace Ostrevalde.Game.Troops;

/// <summary>What a unit is good at. Each sign tells its name when it is pressed.</summary>
public sealed class UnitStatGraph(params UnitStat[] stats) : View
{
    const float Size = 168, GraphShare = 0.68f, SignShare = 0.44f;

    RadarGraph graph;
    TextInfoBox hint;

    public UnitStat[] GetDefinedStats() => stats;

    protected override Component Build(Layout ui)
    {
        var shape = ui.Layers([]);
        shape.Rect.OwnWidth = Size * GraphShare;
        shape.Rect.OwnHeight = Size * GraphShare;
        shape.Rect.Pin = Pin.On(0.5f, 0.5f);
        graph = shape.Object.Add(new RadarGraph());
        // In the middle, where no edge of a page cuts it off.
        hint = ui.Make(new TextInfoBox()).Pinned(Pin.On(0.5f, 0.5f));
        var whole = ui.Layers(
            [shape, .. stats.Select((stat, axis) => Sign(ui, stat, RadarGraph.GetDirection(axis, stats.Length))), hint]);
        whole.Rect.OwnWidth = Size;
        whole.Rect.OwnHeight = Size;
        return whole;
    }

    Component Sign(Layout ui, UnitStat stat, SKPoint direction)
    {
        var sign = ui.IconButton($"stat_{stat}", () => Explain(stat), $"{stat}", size: 20);
        sign.Rect.Pin = Pin.On(0.5f + direction.X * SignShare, 0.5f + direction.Y * SignShare);
        return sign;
    }

    void Explain(UnitStat stat)
    {
        hint.SetText(LocalizationHandler.GetUnitStat(stat));
        hint.Show();
    }

    public void SetStatValues(float[] values) => graph.SetStats(values);
}
