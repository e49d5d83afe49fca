namespace Ostrevalde.Server.Units;

static class UnitEvents
{
    const string OrderEnds = "units ready";

    public static void Map(Timeline timeline) => timeline.On(OrderEnds, FinishOrders);

    public static UnitOrder Start(Step step, Player player, Force force, bool heals, Dictionary<string, int> units,
        DateTime finish)
    {
        var order = new UnitOrder
        {
            Id = $"o{++player.Army.OrdersEver}",
            Heals = heals,
            Units = units,
            Seconds = (int)(finish - step.Now).TotalSeconds,
        };
        force.Orders.Add(order);
        SetFinish(step, player, order, finish);
        return order;
    }

    public static void SetFinish(Step step, Player player, UnitOrder order, DateTime finish)
    {
        order.Finish = finish;
        step.Schedule(finish, OrderEnds, player.Id);
    }

    static void FinishOrders(Step step, string id)
    {
        if (step.FindPlayer(id) is not { } player) return;
        foreach (var force in new[] { player.Army.Troops, player.Army.Traps })
            foreach (var order in force.TakeFinished(step.Now)) Join(step, player, force, order.Units, order.Heals);
    }

    /// <summary>From now on they can fight.</summary>
    public static void Join(Step step, Player player, Force force, Dictionary<string, int> units, bool areHealed)
    {
        force.Home.Add(units);
        if (areHealed) return;
        foreach (var (unit, amount) in units) player.Count(step, Statistics.Trained(unit), amount);
    }
}
