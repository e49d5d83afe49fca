namespace Ostrevalde.Client;

/// <summary>How something ended: one large word between two signs.</summary>
public sealed class Ribbon : View
{
    Panel cloth;
    Picture left, right;
    LocalizedLabel word;

    protected override Component Build(Layout ui) =>
        cloth = ui.Cloth([ui.Space(), left = ui.Icon(size: 32), word = ui.Figure(align: Align.Centre),
            right = ui.Icon(size: 32), ui.Space()]);

    public void Show(string textId, bool isWon, params string[] values)
    {
        cloth.Piece = isWon ? Kit.RibbonWon : Kit.RibbonLost;
        left.Sprite = right.Sprite = ResourceHandler.Instance.GetSprite(isWon ? "might" : "icon_trooped_killed");
        word.Refresh(textId, values);
    }
}

public sealed partial class Layout
{
    public Ribbon Ribbon() => Make(new Ribbon());

    public Panel Cloth(ReadOnlySpan<Component> parts) =>
        Face("Ribbon", Kit.RibbonWon, Ground.Stone, new Row(Grid.Gap, new(48, 8, 48, 16)), parts).Object.Get<Panel>()!;
}
