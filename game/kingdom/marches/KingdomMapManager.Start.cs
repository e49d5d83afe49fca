using Ostrevalde.Game.Guild;
using Ostrevalde.Game.Town;
using SpecificUnitStack = Ostrevalde.Rules.Wire.UnitStatusResponse.SpecificUnitStack;
using static Ostrevalde.Game.Kingdom.ExpeditionOperationError;

namespace Ostrevalde.Game.Kingdom;

/// <summary>Sends marches out. Windows first ask whether they may.</summary>
partial class KingdomMapManager
{
    static RallyKeeper Rallies => GuildManager.Instance.RallyInfo;

    public bool CanStartExpedition(ExpeditionStartParams wanted) => GetStartExpeditionError(wanted) == None;

    public bool CanStartExpedition(ExpeditionStartParams wanted, out ExpeditionOperationError error) =>
        (error = GetStartExpeditionError(wanted)) == None;

    public ExpeditionOperationError GetStartExpeditionError(ExpeditionStartParams wanted)
    {
        if (!IsMapMain) return NotMainMap;
        var field = GetLocation(wanted.target);
        var needsField = wanted.task is not (ExpeditionTask.Occupy or ExpeditionTask.JoinRally);
        if (field is null ? needsField : wanted.task == ExpeditionTask.Occupy) return InvalidLocation;
        if (!IsTargetWithinRange(wanted.origin, wanted.target)) return TargetTooFarAway;
        if (GetOwnExpeditionCount() >= maxOwnExpeditionCount) return TooManyExpeditions;
        if (wanted.army is { } army && wanted.task != ExpeditionTask.Scout
            && army.GetTotalQuantity() > GetMaxExpeditionArmySize(wanted.task, army.heroes,
                field?.level ?? 0)) return TooManyUnits;
        return wanted.task switch
        {
            ExpeditionTask.Hunt => GetHuntError(wanted, field!),
            ExpeditionTask.Scout => GetScoutError(field!),
            ExpeditionTask.Reinforce when Bonuses.Buildings(BuildingStat.AlliedArmySize) <= 0 => RequiredBuildingMissing,
            ExpeditionTask.JoinRally or ExpeditionTask.LeadRally => GetRallyError(wanted),
            _ => None,
        };
    }

    /// <summary>Sends whatever it is given; the server has the last word.</summary>
    public void StartExpedition(ExpeditionStartParams wanted)
    {
        var field = GetLocationAtHome(wanted.target);
        var isScout = wanted.task == ExpeditionTask.Scout;
        var cost = isScout ? GetScoutCost(field) : null;
        Ask(ServerMethods.Expeditions.Start, Describe(wanted), march =>
        {
            StartExpeditionSucceeded(march, wanted, field, cost);
            // Whoever lives there may have grown since he was looked at, and only the server knows the price.
            if (isScout && cost is null) BuildingManager.Instance.LoadTownStatus();
        });
    }

    /// <summary>The offline tutorial answers in place of the server.</summary>
    public void TutorialStartExpedition(ExpeditionStatusResponse answer, ExpeditionStartParams wanted) =>
        StartExpeditionSucceeded(answer, wanted, GetLocation(new IntVector2(answer.targetXY)), null);

    public void TutorialMarkExpeditionsChanged() => ExpeditionsChangedEvent.Invoke();

    ExpeditionOperationError GetHuntError(ExpeditionStartParams wanted, KingdomMapLocation field)
    {
        if (ownExpeditions.Exists(own => own.baseExpedition.task == ExpeditionTask.Hunt)) return TooManyHuntExpeditions;
        if (GetMonsterLocationContent(field.id, field.level) is not { } monster) return InvalidLocation;
        if (wanted.huntAttackCount > maxHuntAttacks) return TooManyHuntAttacks;
        if (HuntEnergy.CurrentEnergy < GetHuntEnergyCost(monster) * wanted.huntAttackCount) return NotEnoughEnergy;
        if (wanted.army is { heroes.Count: 0 }) return HeroRequired;
        return monster.level > Research.GetMonsterHuntLevel() ? RequiredResearchMissing : None;
    }

    ExpeditionOperationError GetScoutError(KingdomMapLocation field) => GetScoutCost(field) switch
    {
        null or { quantity: <= 0 } => InvalidParamsOrContent,
        var cost => Inventory.HasItem(cost) ? None : RequiredItemsMissing,
    };

    ExpeditionOperationError GetRallyError(ExpeditionStartParams wanted)
    {
        if (!GuildManager.Instance.IsInGuild) return RequiredGuild;
        if (!Rallies.HasRequiredBuilding()) return RequiredBuildingMissing;
        var joined = Rallies.GetJoinedRallies();
        if (wanted.task == ExpeditionTask.JoinRally)
        {
            if (joined.Exists(rally => rally.rallyId == wanted.rallyJoinId)) return RallyAlreadyJoined;
            var others = Rallies.GetRalliesAgainstTarget(Rallies.Find(wanted.rallyJoinId ?? "")?.defenderId ?? "",
                onlyParticipatedIn: true);
            return others.Exists(rally => rally.expeditionId != wanted.rallyJoinId) ? TargetAlreadyRalliedAgainst : None;
        }
        if (ownExpeditions.Exists(own => own.baseExpedition.task == ExpeditionTask.LeadRally
            && own.baseExpedition.target == wanted.target)) return RallyAlreadyStarted;
        return joined.Exists(rally => rally.rallyType == Rally.RallyType.Attack
            && GetExpedition(rally.rallyId)?.target == wanted.target) ? TargetAlreadyRalliedAgainst : None;
    }

    static ExpeditionStartRequest Describe(ExpeditionStartParams wanted) =>
        new(wanted.target.ToArray(), ExpeditionHelper.TaskToString(wanted.task))
        {
            army = wanted.army is { units.Count: > 0 } army
                ? [.. army.units.Select(unit => new SpecificUnitStack(unit.id, amount: unit.quantity))] : null,
            heroes = wanted.army is { heroes.Count: > 0 } led ? [.. led.heroes] : null,
            multiple = wanted.task == ExpeditionTask.Hunt ? wanted.huntAttackCount : null,
            supplies = wanted.task == ExpeditionTask.Supply
                ? [.. wanted.supplies.Select(item => new ResourceStackResponse(item.id, item.quantity))] : null,
            rallyId = wanted.task == ExpeditionTask.JoinRally ? wanted.rallyJoinId : null,
            timeId = wanted.task == ExpeditionTask.LeadRally ? wanted.rallyTimeId : null,
        };

    void StartExpeditionSucceeded(ExpeditionStatusResponse answer, ExpeditionStartParams wanted,
        KingdomMapLocation? field, ItemStack? cost)
    {
        var march = Convert(answer);
        // Its own push may have come first.
        var own = new ExpeditionOwn(Find(mainMapState, march.instanceId) ?? march)
        {
            locationId = field?.id,
            locationLevel = field?.level ?? 0,
        };
        ReplaceOwnExpedition(own, wanted.army ?? new());
        ReplaceExpedition(mainMapState, march);
        if (cost is not null) Inventory.RemoveItem(cost);
        if (wanted.task == ExpeditionTask.Hunt)
            HuntEnergy.UseEnergy(GetHuntEnergyCost(march.target) * wanted.huntAttackCount);
        if (wanted.task == ExpeditionTask.Supply) Inventory.RemoveItems(wanted.supplies);
        OwnedCoordsPossiblyChanged();
        OwnExpeditionStartedEvent.Invoke(own);
        // Whoever sends help from a list may never have seen the place; the server knows what stands there.
        if (field is null && wanted.task != ExpeditionTask.Occupy) LoadOwnExpeditions();
    }
}
