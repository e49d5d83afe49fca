using Ostrevalde.Game.Kingdom;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Open land, where an army may camp or the own castle may move.</summary>
public sealed partial class KingdomMapTileGenericTabEmpty : KingdomMapTileGenericWindow.Tab
{
    protected override void OnEnabled() => Follow(TownRelocator.RelocationInfoChanged, PriceKnown);

    public override void Refresh()
    {
        Owner.SetTitle(LocalizationManager.GetText("text_field"));
        var (x, y) = (Owner.Place.x, Owner.Place.y);
        description.Refresh("text_land_" + KingdomLand.KindOf(x, y).ToString().ToLowerInvariant());
        occupyButton.IsInteractable = CanAttempt(ExpeditionTask.Occupy) && KingdomLand.HasRoomForCamp(x, y);
        relocateButton.IsInteractable = Map.Relocation.CanRelocateTown() && KingdomLand.HasRoomForCastle(x, y);
        reason.IsActive = Map.GetOwnExpeditionCount() > 0 && KingdomLand.HasRoomForCastle(x, y);
    }

    void PriceKnown(KingdomMapPoint point)
    {
        if (point != Owner.Point || !Owner.scalableRelocationRequested) return;
        Owner.scalableRelocationRequested = false;
        Owner.ActionTransfer();
    }

    void ActionOccupy() => Owner.ActionOccupy(attackOnly: false);
    void ActionTransfer() => Owner.ActionTransfer();
}
