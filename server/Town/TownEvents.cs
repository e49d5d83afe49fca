namespace Ostrevalde.Server.Town;

static class TownEvents
{
    public const string OperationEnds = "building ends";

    public static void Map(Timeline timeline) => timeline.On(OperationEnds, FinishOperation);

    static void FinishOperation(Step step, string id)
    {
        var player = step.Find(id);
        if (player?.Town.Operation is not { } building || building.Finish > step.Now) return;
        player.Town.Change(player.Bonuses, () =>
        {
            if (building.Operation == Building.Upgrade) building.Level++;
            if (building.Operation == Building.Demolish) player.Town.Buildings.Remove(building);
            building.Rest();
        });
    }
}
