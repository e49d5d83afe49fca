using Ostrevalde.Server.Map;
using Ostrevalde.Server.Mates;

namespace Ostrevalde.Server.Marches;

/// <summary>Storms a castle and carries off what does not lie in the vault.</summary>
sealed class AttackCastle : Errand
{
    public override void Prepare(Step step, Player player, March march, Field? field, ExpeditionStartRequest order)
    {
        RefusePeace(step, player, field);
        Castles.DropShield(step, player);
    }

    public static void RefusePeace(Step step, Player player, Field? field)
    {
        Refuse.If(field?.Entity != Field.Town, "no castle here", ServerError.NoTown);
        var defender = step.FindPlayer(field.Holder)!;
        Refuse.If(player.IsAlliedWith(defender), "ally", ServerError.UsersHaveSameGuild);
        Refuse.If(defender.IsShielded, "shield", ServerError.CannotAttackProtected);
    }

    /// <summary>Whom an army has come for, if he still lives there and may be attacked.</summary>
    /// <param name="reason">Why there is nobody.</param>
    public static Player? Enemy(Step step, Player player, March march, out string? reason)
    {
        var owner = Castles.OwnerAt(step, march);
        reason = owner is null || owner == player ? InVain.Gone
            : player.IsAlliedWith(owner) ? InVain.Friend
            : owner.IsShielded ? InVain.Truce : null;
        return reason is null ? owner : null;
    }

    public override string? Arrive(Step step, Player player, March march)
    {
        if (Enemy(step, player, march, out var reason) is not { } defender) return reason;
        Habits.Remark(step, player,
            Siege.Storm(step, [new(player, march)], defender, BattleReport.Castle) ? "won" : "lost");
        return null;
    }
}
