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

    /// <summary>In words; none where it may turn back, or does so already.</summary>
    public static string? WhyNot(string marchId) => Map.GetRecallExpeditionError(marchId) switch
    {
        ExpeditionOperationError.RequiredItemsMissing => LocalizationManager.GetText("text_recall_missing",
            LocalizationHandler.GetItemName(Map.expeditionRecallCost.id)),
        ExpeditionOperationError.NotRecallable => LocalizationManager.GetText("text_recall_rally"),
        ExpeditionOperationError.InvalidExpedition when !Map.IsMapMain =>
            LocalizationManager.GetText("text_recall_abroad"),
        _ => null,
    };

    void ActionRecall() => recall();
}
