using Ostrevalde.Rules.Battle;
using static Ostrevalde.Rules.Wire.UnitStatusResponse;

namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Units
    {
        public static readonly Method<UnitStatusResponse> Get = new(201, GET, "/army", RequestTag.Units);

        public static readonly Method<TrainRequest, UnitOperationResponse>
            TroopTrainStart = new(202, POST, "/troops/train", RequestTag.Units),
            TrapTrainStart = new(209, POST, "/traps/build", RequestTag.Units);

        public static readonly Method<SpeedUpRequest, UnitOperationResponse>
            TroopTrainShorten = new(204, POST, "/troops/speedup/{0}", RequestTag.Units),
            TrapTrainShorten = new(211, POST, "/traps/speedup/{0}", RequestTag.Units);

        public static readonly Method<HealRequest, UnitHealOperationResponse>
            TroopHealStart = new(206, POST, "/troops/heal/start", RequestTag.Units),
            TrapHealStart = new(212, POST, "/traps/repair/start", RequestTag.Units);

        public static readonly Method<SpeedUpRequest, UnitHealOperationResponse>
            TroopHealShorten = new(208, POST, "/troops/heal/speedup/{0}", RequestTag.Units),
            TrapHealShorten = new(214, POST, "/traps/repair/speedup/{0}", RequestTag.Units);

        public static readonly Method<Nothing>
            TroopTrainCancel = new(203, POST, "/troops/cancel/{0}", RequestTag.Units, 204),
            TrapTrainCancel = new(210, POST, "/traps/cancel/{0}", RequestTag.Units, 204),
            TroopHealCancel = new(207, POST, "/troops/heal/cancel/{0}", RequestTag.Units, 204),
            TrapHealCancel = new(213, POST, "/traps/repair/cancel/{0}", RequestTag.Units, 204);

        public static readonly Method<SpecificUnitStack, Nothing>
            TroopDismiss = new(205, POST, "/troops/dismiss", RequestTag.Units, 204),
            TrapDismiss = new(215, POST, "/traps/dismiss", status: 204);

        public static readonly Method<Nothing>
            DebugClearWoundedTroops = new(293, POST, "/debug/troops/wounded/clear", status: 204),
            DebugClearDamagedTraps = new(294, POST, "/debug/traps/damaged/clear", status: 204);

        public static readonly Method<AddTrapRequest, Nothing> DebugAddTrap = new(295, POST, "/debug/add/traps",
            status: 204);
        public static readonly Method<SetTroopsRequest, Nothing> DebugSetTroops = new(296, PATCH,
            "/debug/set/troops/guard", status: 204);
        public static readonly Method<UnitFiguresResponse[]> DebugGetStats = new(297, GET, "/debug/army/stats/{0}");

        public static readonly Method<AddWoundedRequest, Nothing>
            DebugAddWoundedTroops = new(298, POST, "/debug/add/troops/wounded", status: 204),
            DebugAddDamagedTraps = new(299, POST, "/debug/add/traps/damaged", status: 204);
    }
}

/// <summary>The whole army, those on a march included in "overall". Who is being
/// healed is no longer among the wounded.</summary>
public sealed record UnitStatusResponse(UnitStatusResponse.Troops? troops = null,
    UnitStatusResponse.Traps? traps = null, string? leader = null)
{
    public string[] stationedHeroes { get; init; } = [];

    /// <summary>So many of one kind. A troop and a trap each name themselves in a place of their own.</summary>
    public sealed record SpecificUnitStack(string? troop_id = null, string? trap_id = null, int amount = 0)
    {
        public static SpecificUnitStack Of(string id, int amount, bool isTrap) =>
            isTrap ? new(trap_id: id, amount: amount) : new(id, amount: amount);

        public string GetId() => string.IsNullOrEmpty(troop_id) ? trap_id ?? "" : troop_id;
    }

    public sealed record Troops
    {
        public SpecificUnitStack[] overall { get; init; } = [];
        public SpecificUnitStack[] guard { get; init; } = [];
        public SpecificUnitStack[] wounded { get; init; } = [];
        public UnitOperationResponse[] training { get; init; } = [];
        public UnitHealOperationResponse[] healing { get; init; } = [];
    }

    public sealed record Traps
    {
        public SpecificUnitStack[] overall { get; init; } = [];
        public SpecificUnitStack[] guard { get; init; } = [];
        public SpecificUnitStack[] damaged { get; init; } = [];
        public UnitOperationResponse[] constructing { get; init; } = [];
        public UnitHealOperationResponse[] repairing { get; init; } = [];
    }
}

public sealed record TrainRequest(bool useHard = false, SpecificUnitStack? troops = null, SpecificUnitStack? traps = null);

public sealed record HealRequest(bool useHard = false, SpecificUnitStack[]? troops = null,
    SpecificUnitStack[]? traps = null);

/// <summary>Troops in training or traps being built. Without an id they are ready already.</summary>
/// <param name="seconds">How long all of it takes without speed-ups.</param>
public sealed record UnitOperationResponse(string _id = "", DateTime finishTimestamp = default,
    SpecificUnitStack? troops = null, SpecificUnitStack? traps = null, int? seconds = null)
{
    public SpecificUnitStack[] GetUnits() => (troops ?? traps) is { } units ? [units] : [];
}

/// <summary>Troops or traps that are healed together. Without an id they are well already.</summary>
/// <param name="seconds">How long all of it takes without speed-ups.</param>
public sealed record UnitHealOperationResponse(string _id = "", DateTime finishTimestamp = default,
    SpecificUnitStack[]? troops = null, SpecificUnitStack[]? traps = null, int? seconds = null)
{
    public SpecificUnitStack[] GetUnits() => troops ?? traps ?? [];
}

public sealed record AddTrapRequest(SpecificUnitStack traps);
public sealed record SetTroopsRequest(SpecificUnitStack[] troops);
public sealed record AddWoundedRequest(SpecificUnitStack[]? woundedTroops = null, SpecificUnitStack[]? damagedTraps = null);
public sealed record UnitFiguresResponse(string id, UnitFigures figures);
