using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Quests;
using Ostrevalde.Game.Town;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.Tests.Tutorial;

/// <summary>What a player does who has just heard the story: he builds what his castle needs, trains and studies.</summary>
public class FirstMinutesTests : PlayTest
{
    const int Minutes = 10;

    static readonly string[] castleNeeds = ["academy", "wall", "vault", "barracks", "infirmary", "watchtower", "farm"];

    static BuildingManager Town => BuildingManager.Instance;
    static ResearchManager Research => ResearchManager.Instance;
    static UnitManager Units => UnitManager.Instance;

    [Fact]
    public void In_the_first_ten_minutes_something_is_done_every_half_minute()
    {
        Play();
        StepUntil("the town is open", () => Windows.GetTopType() == Window.Type.TownMap);
        var (end, done, last, longest) = (World.Real.Now + 60 * Minutes, CountDone(), World.Real.Now, 0.0);
        StepUntil("the time has passed", () =>
        {
            if (World.Frame % 4 == 0) GiveOrders();
            if (CountDone() > done)
            {
                longest = Math.Max(longest, World.Real.Now - last);
                (done, last) = (CountDone(), World.Real.Now);
            }
            return World.Real.Now >= end;
        }, within: 60 * Minutes + 60);
        Assert.InRange(longest, 1, 30);
        Assert.InRange(Town.GetHighestBuildingLevel("castle"), 3, 4);
    }

    /// <summary>Nobody opens the others.</summary>
    [Fact]
    public void All_windows_are_there() => Assert.Equal(
        "None, GuildRallyBoost, ItemUse, TroopStrengths, TrapStrengths, ResourceFlight",
        string.Join(", ", Enum.GetValues<Window.Type>().Where(type => !WindowTable.Has(type)).Order()));

    static int CountDone() => Town.GetBuildings().Sum(building => building.level)
        + Units.GetTotalUnitQuantity(UnitType.Troop) + Research.GetAllTechIds().Sum(Research.GetUnlockedTechLevel);

    static void GiveOrders()
    {
        foreach (var quest in QuestManager.Instance.mainQuests.Where(quest => quest.IsClaimable).ToArray())
            QuestManager.Instance.ClaimQuestReward(quest.Id);
        if (!Town.IsOperationActive()) Build();
        if (!Units.IsOperationActive(UnitOperationType.Train, UnitType.Troop))
            Units.TrainUnit("u_inf_1", 8, useHard: false);
        if (Research.IsOperationActive()) return;
        if (Research.GetAllTechIds().Where(id => Research.CanStartResearch(id, useHard: false))
            .MinBy(id => Research.GetTechResearchDuration(id, Research.GetUnlockedTechLevel(id) + 1)) is { } study)
            Research.StartResearch(study, useHard: false);
    }

    /// <summary>What holds the castle back, then the castle, then whatever is quickest.</summary>
    static void Build()
    {
        var castle = Town.GetHighestBuildingLevel("castle");
        var goal = castleNeeds.FirstOrDefault(id => Town.GetHighestBuildingLevel(id) < castle, "castle");
        if (Town.GetBuildingCount(goal) == 0 && Town.CanConstructBuilding(goal))
        {
            var place = ((TownMapPane)Windows.GetReferencedWindow(Window.Type.TownMap)).controller.FindPlace(5);
            Town.ConstructBuilding(goal, place.x, place.y, 0);
        }
        else if (Town.GetBuildings().Where(building => Town.CanUpgradeBuilding(building.instanceId, useHard: false))
            .MinBy(building => building.id == goal ? 0 : Town.GetTotalBuildTime(building.id, building.level + 1)) is { } next)
            Town.UpgradeBuilding(next.instanceId, useHard: false);
    }
}
