namespace Ostrevalde.Game.Kingdom;

public static class MarchPictures
{
    extension(ResourceHandler resources)
    {
        public Sprite? GetExpeditionIndicatorIcon(ExpeditionTask task, ExpeditionStatus status)
        {
            var way = status == ExpeditionStatus.Travelling ? "t" : "r";
            return resources.GetSprite(task switch
            {
                ExpeditionTask.Gather => "exp_gather_" + way,
                ExpeditionTask.Hunt or ExpeditionTask.AttackCastle or ExpeditionTask.AttackResource
                    or ExpeditionTask.AttackCamp => "exp_attack_" + way,
                ExpeditionTask.Scout => "exp_scout",
                ExpeditionTask.Garrison => "exp_garrison",
                ExpeditionTask.Reinforce => "exp_reinforce",
                ExpeditionTask.JoinRally => "exp_rally_join",
                ExpeditionTask.LeadRally => "exp_rally_lead",
                ExpeditionTask.Occupy => "exp_camp",
                ExpeditionTask.Supply => "exp_supply",
                _ => "exp_other",
            });
        }
    }

    extension(CommonResources)
    {
        /// <summary>The figure that rides over the map: eight directions with eight pictures each.</summary>
        public static IReadOnlyList<Sprite> GetExpeditionAnimationSprites(ExpeditionTask task, ExpeditionStatus status)
        {
            var isTravelling = status == ExpeditionStatus.Travelling;
            return Marches.Find(task switch
            {
                ExpeditionTask.Gather => isTravelling ? "expd_anim_cargo_empty" : "expd_anim_cargo_full",
                ExpeditionTask.Supply => isTravelling ? "expd_anim_cargo_full" : "expd_anim_cargo_empty",
                ExpeditionTask.Scout => "expd_anim_scout",
                _ => "expd_anim_default",
            });
        }
    }
}
