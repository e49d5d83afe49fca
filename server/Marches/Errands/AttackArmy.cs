using Ostrevalde.Server.Map;

namespace Ostrevalde.Server.Marches;

/// <summary>Drives an army away from a field or a camp, and goes home.</summary>
sealed class AttackArmy : Errand
{
    public override void Prepare(Step step, Player player, March march, Field? field, ExpeditionStartRequest order)
    {
        Refuse.If(field?.March is null or "", "nobody here", ServerError.NoUserOnfield);
        Refuse.If(field.Holder == player.Id, "own army", ServerError.UserAlreadyOwnField);
        Refuse.If(player.IsAlliedWith(step.World.Players.Look(field.Holder)), "ally", ServerError.UsersHaveSameGuild);
        Castles.DropShield(step, player);
    }

    public override string? Arrive(Step step, Player player, March march)
    {
        if (step.World.Fields.LookAt(march.Kingdom, march.Target) is not { March.Length: > 0 } field) return InVain.Gone;
        if (IsFriend(step, player, field)) return InVain.Taken;
        Battles.Meet(step, field.Entity == Field.Camp ? BattleReport.Camp : BattleReport.Resource,
            [new(player, march)], new(step.FindPlayer(field.Holder)!, step.World.Marches.Find(field.March)));
        return null;
    }
}
