using Ostrevalde.Game.Content;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Town;
using Ostrevalde.Rules;
using Marches = Ostrevalde.Rules.Marches;

namespace Ostrevalde.Game.Kingdom;

/// <summary>What buildings, research and heroes allow on the map.</summary>
partial class KingdomMapManager
{
    static ResearchManager Research => ResearchManager.Instance;

    static Bonuses Bonuses => BuildingManager.Bonuses;

    public int maxOwnExpeditionCount => Marches.Most(Bonuses);
    public int maxHuntAttacks => Hunting.MostAttacks(Bonuses);

    /// <summary>What the watchtower makes out.</summary>
    public int incomingDetectionLevel => (int)Bonuses.Buildings(BuildingStat.WatchtowerLevel);

    float maxExpeditionDistance => ContentHandler.Instance.otherContent.maxExpeditionDistance;

    /// <param name="heroes">By instance id. Each of them commands some troops more.</param>
    public int GetMaxExpeditionArmySize(ExpeditionTask task, IEnumerable<string>? heroes, int targetLevel)
    {
        var armySize = (int)Bonuses.Buildings(BuildingStat.ArmySize);
        var commands = (heroes ?? []).Select(GetCommand);
        if (task != ExpeditionTask.Hunt) return Marches.MostTroops(armySize, commands);
        return GetHuntLevelContent(targetLevel) is { } hunt ? Marches.MostTroops(armySize, commands, hunt.armyLimit) : 0;
    }

    public bool IsTargetWithinRange(IntVector2 target) => IsTargetWithinRange(GetLocalPlayerCastlePosition().coords, target);
    public bool IsTargetWithinRange(IntVector2 origin, IntVector2 target) =>
        IntVector2.Distance(origin, target) <= maxExpeditionDistance;

    /// <summary>Seconds from the own castle; -1 when there is no way.</summary>
    /// <param name="armySpeed">Seconds that the army takes for a tile.</param>
    /// <param name="targetEmbassyLevel">Of the ally who gets help; -1 without one.</param>
    public int GetExpeditionTravelDuration(IntVector2 target, ExpeditionTask task, int taskLevel, float armySpeed,
        int targetEmbassyLevel = -1) =>
        IsMapMain ? GetExpeditionTravelDuration(GetLocalPlayerCastlePosition().coords, target, task, taskLevel,
            armySpeed, targetEmbassyLevel) : -1;

    public int GetExpeditionTravelDuration(IntVector2 origin, IntVector2 target, ExpeditionTask task, int taskLevel,
        float armySpeed, int targetEmbassyLevel = -1) =>
        Marches.Seconds(IntVector2.Distance(origin, target), task switch
        {
            ExpeditionTask.Hunt or ExpeditionTask.Supply or ExpeditionTask.Scout =>
                GetNonstandardExpeditionSpeed(task, taskLevel),
            ExpeditionTask.Reinforce => Marches.ReinforcingPace(armySpeed, GetEmbassyHelp(targetEmbassyLevel), Bonuses),
            _ => Marches.Pace(armySpeed, Bonuses),
        });

    /// <summary>Seconds for a tile where the army's own pace doesn't count; -1 where it does.</summary>
    public float GetNonstandardExpeditionSpeed(ExpeditionTask task, int taskLevel) => task switch
    {
        ExpeditionTask.Hunt when GetHuntLevelContent(taskLevel) is { } hunt =>
            Marches.HuntingPace(hunt.travelSpeed, Bonuses),
        ExpeditionTask.Supply => Marches.SupplyPace(Bonuses),
        ExpeditionTask.Scout => Research.GetCurrentScoutLevelContent()?.speed ?? 1,
        _ => -1,
    };

    public int GetHuntEnergyCost(MonsterLocationContent? monster) =>
        monster is null ? 0 : Hunting.EnergyCost(monster.energyCost, Bonuses);

    public int GetHuntEnergyCost(IntVector2 target) =>
        GetLocationAtHome(target) is { } field ? GetHuntEnergyCost(GetMonsterLocationContent(field.id, field.level)) : 0;

    static float GetEmbassyHelp(int level) =>
        BuildingManager.Instance.GetBuildingContent(BuildingId.Embassy, level)?.extraStats.FirstOrDefault(stat =>
            stat.name == BuildingStat.AlliedSpeed)?.val ?? 0;

    static int GetCommand(string heroInstanceId)
    {
        var hero = HeroManager.Instance.GetSpecificHero(heroInstanceId);
        return hero is null
            ? 0 : HeroManager.Instance.GetHeroContent(hero.id)?.ranks.Find(rank =>
                rank.hero_rank == hero.rank)?.rank_command ?? 0;
    }
}
