namespace Ostrevalde.Client;

/// <summary>An amount to pay. What the player lacks stands on a red stone: colour alone doesn't tell everybody.</summary>
public sealed class CostLabel : View
{
    const float Edge = 4;

    LocalizedLabel amount;
    bool isLacking;

    protected override Component Build(Layout ui) => ui.Row([amount = ui.SmallValue()]);

    public void Show(string text, bool isEnough)
    {
        amount.RefreshExplicit(text);
        ChangeLook(ref isLacking, !isEnough);
        Object.Ground = isLacking ? Ground.Stone : null;
    }

    public override void Draw(DrawList list, SKRect box, Ground ground)
    {
        if (isLacking) list.Image(Kit.Badge, box.Inset(-Edge));
    }
}
