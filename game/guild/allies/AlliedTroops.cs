using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Guild;

static class AlliedTroops
{
    /// <summary>An army that the server doesn't name is an empty one.</summary>
    public static UnitStack[] ToStacks(this Rules.Wire.UnitStatusResponse.SpecificUnitStack[]? army) =>
        [.. (army ?? []).Select(stack => new UnitStack(stack.GetId(), stack.amount))];
}
