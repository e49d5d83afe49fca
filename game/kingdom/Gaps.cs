using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Kingdom;

/// <summary>Neutral answers for what the managers of neighbouring domains don't know yet. Whatever they learn comes first, and its line goes.</summary>
static class Gaps
{
    extension(ResearchManager research)
    {
        public ScoutLevelContent? GetCurrentScoutLevelContent() => null;
        public int GetMonsterHuntLevel() => 5;
    }

    extension(UnitManager units)
    {
        public long GetArmyCapacity(Army? army) => (long)(army?.units.Sum(stack => (units.GetUnitContent(stack.id)?.capacity ?? 0) * stack.quantity) ?? 0);
    }

    extension(MilitaryAssistKeeper assists)
    {
        public void MarkDirty() { }
    }

    extension(RallyKeeper rallies)
    {
        /// <summary>Rallies that the player has joined, with the march that he sent there.</summary>
        public IEnumerable<(string RallyId, string JoiningExpeditionId, Rally.RallyType Type)> GetJoinedRallies() => [];

        /// <summary>Whom the rally is against that this march leads; none for an unknown one.</summary>
        public string? GetDefender(string leadingExpeditionId) => null;

        /// <summary>The leading marches of the player's other attack rallies against somebody.</summary>
        public IEnumerable<string> GetParticipatedAgainst(string? defenderId) => [];
    }
}
