namespace Ostrevalde.Game.Main;

/// <summary>The ways to the shop and to the campaign.</summary>
public sealed class Offers : View
{
    protected override Component Build(Layout ui) => ui.Column(
    [
        ui.Tile(Kit.Gold, Ground.Gold, "store", "text_hud_shop", ActionShop),
        ui.Tile(Kit.Float, Ground.Night, "campaign", "text_hud_campaign", ActionCampaign),
    ]);

    static void ActionShop() => WindowController.Instance.Open(null, Window.Type.Shop);
    static void ActionCampaign() => WindowController.Instance.Open(null, Window.Type.Campaign);
}
