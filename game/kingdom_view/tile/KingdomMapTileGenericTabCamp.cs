using Ostrevalde.Game.Kingdom;

namespace Ostrevalde.Game.KingdomView;

/// <summary>An army that rests on an open field.</summary>
public sealed partial class KingdomMapTileGenericTabCamp : KingdomMapTileGenericWindow.Tab
{
    public override void SetData(KingdomMapTileGenericWindow owner)
    {
        returnToggle.IsOn = false;
        base.SetData(owner);
    }

    public override void Refresh()
    {
        if (Field is not { } field)
        {
            Owner.HandleMissingLocation();
            return;
        }
        Owner.SetTitle(LocalizationHandler.GetMapLocationName(GameConstants.MapCampId));
        holder.Show(field);
        buttonGroupOwn.IsActive = Map.IsMapMain && field.affiliation == KingdomMapAffiliation.Own;
        buttonGroupAllied.IsActive = Map.IsMapMain && field.affiliation == KingdomMapAffiliation.Ally;
        buttonGroupEnemy.IsActive = Map.IsMapMain && field.affiliation == KingdomMapAffiliation.Enemy;
    }

    void ActionAttack() => Owner.ActionOccupy(returnToggle.IsOn);
    void ActionRecall() => Owner.ActionRecall();
    void ActionScout() => Owner.ActionScout();
    void ActionViewArmy() => Owner.ActionViewArmy();
}
