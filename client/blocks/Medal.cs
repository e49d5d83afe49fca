namespace Ostrevalde.Client;

/// <summary>A place among many. The first three stand on gold.</summary>
public sealed class Medal(LocalizedLabel label) : Component
{
    bool isGolden;

    public void Show(int place)
    {
        label.RefreshExplicit($"{place}");
        ChangeLook(ref isGolden, place <= 3);
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (isGolden) list.Image(Kit.Plate, box);
    }
}

public sealed partial class Layout
{
    public Medal Medal()
    {
        var label = Value(align: Align.Centre);
        return Group("Medal", new Layers(), [label]).AtLeast(48, 32).Object.Add(new Medal(label));
    }
}
