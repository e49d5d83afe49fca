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
        var hasRoom = KingdomLand.HasRoomForCastle(x, y);
        relocateButton.IsInteractable = Map.Relocation.CanRelocateTown() && hasRoom;
        reason.Refresh(hasRoom ? "text_relocate_armies_out" : "text_relocate_no_room");
        reason.IsActive = Map.GetOwnExpeditionCount() > 0 || !hasRoom;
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
