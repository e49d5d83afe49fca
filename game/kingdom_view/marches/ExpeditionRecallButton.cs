using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Calls a march back. While it is on its way out that takes an item, which then shows on the button.</summary>
public sealed partial class ExpeditionRecallButton(Action recall) : View
{
    static KingdomMapManager Map => KingdomMapManager.Instance;

    public void Show(string marchId)
    {
        var cost = Map.GetRecallExpeditionCost(marchId);
        button.IsInteractable = Map.CanRecallExpedition(marchId);
        button.Sign!.Sprite = CommonResources.GetItemIcon(cost?.id) ?? ResourceHandler.Instance.GetSprite("icon_item_default");
        button.Sign.IsActive = cost is not null;
    }

    void ActionRecall() => recall();
}
