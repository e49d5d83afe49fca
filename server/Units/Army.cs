using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Units;

/// <summary>A player's troops and traps.</summary>
sealed class Army
{
    static readonly Dictionary<string, UnitKind> kinds = UnitTables.Kinds.ToDictionary(kind => kind.Id);

    /// <summary>All that can fight, those on a march included.</summary>
    public Dictionary<string, int> Troops = [];

    public long Upkeep => Troops.Sum(troop => (long)troop.Value * kinds[troop.Key].Upkeep);

    public long Might => Troops.Sum(troop => (long)troop.Value * kinds[troop.Key].Might);
}
