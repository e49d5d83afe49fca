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
        description.Refresh("text_land_" + KingdomLand.KindOf(Owner.Place.x, Owner.Place.y).ToString().ToLowerInvariant());
        occupyButton.IsInteractable = CanAttempt(ExpeditionTask.Occupy);
        relocateButton.IsInteractable = Map.Relocation.CanRelocateTown();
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
