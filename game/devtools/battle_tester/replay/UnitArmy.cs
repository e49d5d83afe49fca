using Ostrevalde.Game.Content;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Devtools;

/// <summary>One side on the field. Each soldier stands for many of his kind.</summary>
sealed class UnitArmy(bool isAttacker, Func<UnitSubType, UnitArmy, UnitBattleObject> spawn)
{
    const int ForcesOfAKind = 4, FilesOfAForce = 5, LeastModels = 20;
    const float Gap = 4, ForceGap = 24;

    /// <summary>From the front to the back.</summary>
    static readonly UnitSubType[] ranks = [UnitSubType.Cavalry, UnitSubType.Infantry, UnitSubType.Archer, UnitSubType.Siege];
    static readonly UnitSubType[] kinds = [UnitSubType.Infantry, UnitSubType.Cavalry, UnitSubType.Archer, UnitSubType.Siege];

    sealed class Kind
    {
        public int Troops, Models, Headcount = 1;
    }

    readonly Dictionary<UnitSubType, Kind> byKind = kinds.ToDictionary(kind => kind, _ => new Kind());

    public bool IsAttacker => isAttacker;
    public List<UnitTaskForce> Forces { get; } = [];
    public int TotalArmyAmount => byKind.Values.Sum(kind => kind.Troops);
    public int TotalTypesAmount => byKind.Values.Count(kind => kind.Troops > 0);

    public void AddArmy(UnitStack[] units)
    {
        foreach (var kind in kinds) byKind[kind].Troops = Count(units, kind);
    }

    public void DivideHeadcount(int count)
    {
        var models = BattleHelper.RatioSplit(LeastModels, count, [.. kinds.Select(kind => byKind[kind].Troops)]);
        foreach (var (kind, share) in kinds.Select(kind => byKind[kind]).Zip(models))
        {
            kind.Models = share;
            kind.Headcount = kind.Troops == 0 ? 1 : kind.Troops / Math.Max(share, 1);
        }
    }

    /// <param name="right">Where the forces of a kind follow one another.</param>
    public void SpawnArmy(Vector3 origin, Vector3 enemyOrigin, Vector3 right)
    {
        var forward = Vector3.Normalize(enemyOrigin - origin);
        foreach (var kind in ranks.Where(kind => byKind[kind].Models > 0))
        {
            var equal = Enumerable.Repeat(1, ForcesOfAKind).ToArray();
            foreach (var (place, models) in BattleHelper.RatioSplit(1, byKind[kind].Models, equal).Index())
                SpawnForce(kind, models, origin + right * ForceGap * place, forward, right);
            origin -= forward * ForceGap;
        }
    }

    /// <summary>So many fall that the field shows what the round has left.</summary>
    public void ReflectDeathcount(ReplayRound.Participant army, Random random)
    {
        foreach (var type in kinds)
        {
            var kind = byKind[type];
            var troops = Count(army.units, type);
            if (kind.Troops == 0) continue;
            var left = kind.Headcount == 0 ? 0 : troops / kind.Headcount;
            for (var fallen = left; fallen < kind.Models; fallen++) KillOne(type, random);
            kind.Models = Math.Min(left, kind.Models);
            kind.Troops = troops;
        }
    }

    /// <summary>The nearest, more or less: or all would run to the same one.</summary>
    public UnitTaskForce? GetNearestForce(Vector3 position, Random random) =>
        Forces.MinBy(force => Vector3.Distance(position, force.Position) + random.NextSingle() * 15);

    public UnitBattleObject? GetRandomUnit(Random random) =>
        Forces.Count == 0 ? null : Forces[random.Next(Forces.Count)].GetRandomUnit(random);

    void KillOne(UnitSubType type, Random random)
    {
        var forces = Forces.FindAll(force => force.Type == type);
        if (forces.Count > 0) forces[random.Next(forces.Count)].GetRandomUnit(random).TriggerDeath();
    }

    void SpawnForce(UnitSubType kind, int models, Vector3 place, Vector3 forward, Vector3 right)
    {
        var force = new UnitTaskForce(this, kind);
        for (var i = 0; i < models; i++)
        {
            var unit = spawn(kind, this);
            unit.Transform.LocalPosition = place + right * Gap * (i % FilesOfAForce) - forward * Gap * (i / FilesOfAForce);
            force.Add(unit);
        }
        Forces.Add(force);
    }

    static int Count(UnitStack[] units, UnitSubType kind)
    {
        var content = ContentHandler.Instance.unitContent.GetAllUnitsContent();
        return units.Where(unit => content.GetValueOrDefault(unit.id)?.SubType == kind).Sum(unit => unit.quantity);
    }
}

/// <summary>A block of soldiers of one kind.</summary>
sealed class UnitTaskForce(UnitArmy army, UnitSubType type)
{
    readonly List<UnitBattleObject> units = [];

    public UnitSubType Type => type;
    public IReadOnlyList<UnitBattleObject> Units => units;
    public Vector3 Position =>
        units.Aggregate(Vector3.Zero, (sum, unit) => sum + unit.Transform.LocalPosition) / Math.Max(units.Count, 1);

    public void Add(UnitBattleObject unit)
    {
        units.Add(unit);
        unit.Force = this;
    }

    public void Remove(UnitBattleObject unit)
    {
        units.Remove(unit);
        if (units.Count == 0) army.Forces.Remove(this);
    }

    public UnitBattleObject GetRandomUnit(Random random) => units[random.Next(units.Count)];

    public UnitBattleObject? GetNearestUnit(Vector3 position, Random random) =>
        units.MinBy(unit => Vector3.Distance(position, unit.Transform.LocalPosition) + random.NextSingle() * 5);
}
