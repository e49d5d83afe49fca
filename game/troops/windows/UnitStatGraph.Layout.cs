namespace Ostrevalde.Game.Troops;

/// <summary>What a unit is good at. Each sign tells its name when it is pressed.</summary>
public sealed class UnitStatGraph(params UnitStat[] stats) : View
{
    const float Size = 168, GraphShare = 0.68f, SignShare = 0.44f;

    RadarGraph graph;

    public UnitStat[] GetDefinedStats() => stats;

    protected override Component Build(Layout ui)
    {
        var shape = ui.Layers([]);
        shape.Rect.OwnWidth = Size * GraphShare;
        shape.Rect.OwnHeight = Size * GraphShare;
        shape.Rect.Pin = Pin.On(0.5f, 0.5f);
        graph = shape.Object.Add(new RadarGraph());
        var whole = ui.Layers(
            [shape, .. stats.Select((stat, axis) => Sign(ui, stat, RadarGraph.GetDirection(axis, stats.Length)))]);
        whole.Rect.OwnWidth = Size;
        whole.Rect.OwnHeight = Size;
        return whole;
    }

    static Component Sign(Layout ui, UnitStat stat, SKPoint direction)
    {
        TextInfoBox hint = null!;
        var sign = ui.IconButton($"stat_{stat}", () => hint.Show(), $"{stat}", size: 20);
        sign.Rect.Pin = Pin.On(0.5f + direction.X * SignShare, 0.5f + direction.Y * SignShare);
        hint = ui.Hint(sign);
        hint.SetText(LocalizationHandler.GetUnitStat(stat));
        return sign;
    }

    public void SetStatValues(float[] values) => graph.SetStats(values);
}
