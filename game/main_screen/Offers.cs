using Ostrevalde.Game.Devtools;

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

/// <summary>What can be claimed today.</summary>
public sealed class DailyClaims : View
{
    Tile card;

    /// <summary>None: there is nothing to claim.</summary>
    public Action? Claim { get; set => card.IsActive = (field = value) is not null; }

    protected override Component Build(Layout ui) =>
        ui.Column([card = ui.Tile(Kit.Green, Ground.Stone, "card", "text_hud_claim", ActionClaim)]);

    protected override void OnAdded() => Claim = null;

    void ActionClaim() => Claim?.Invoke();
}
