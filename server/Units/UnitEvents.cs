namespace Ostrevalde.Server.Units;

static class UnitEvents
{
    const string OrderEnds = "units ready";

    public static void Map(Timeline timeline) => timeline.On(OrderEnds, FinishOrders);

    public static UnitOrder Start(Step step, Player player, Force force, bool heals, Dictionary<string, int> units,
        DateTime finish)
        {
            var order = new UnitOrder { Id = $"o{++player.Army.OrdersEver}", Heals = heals, Units = units };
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
        if (step.FindPlayer(id)?.Army is not { } army) return;
        army.Troops.FinishOrders(step.Now);
        army.Traps.FinishOrders(step.Now);
    }
}
