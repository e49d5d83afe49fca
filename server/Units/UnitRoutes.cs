using Ostrevalde.Rules.Tables;
using Ostrevalde.Server.Content;
using Ostrevalde.Server.Items;
using Ostrevalde.Server.Shop;
using static Ostrevalde.Rules.Wire.UnitStatusResponse;

namespace Ostrevalde.Server.Units;

static class UnitRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Units.Get, call => call.Player.Army.ToWire(call.Player.Heroes));
        routes.On(ServerMethods.Units.TroopTrainStart, Train);
        routes.On(ServerMethods.Units.TrapTrainStart, Train);
        routes.On(ServerMethods.Units.TroopHealStart, Heal);
        routes.On(ServerMethods.Units.TrapHealStart, Heal);
        routes.On(ServerMethods.Units.TroopTrainShorten, (call, body) => Shorten(call, body).ToTraining());
        routes.On(ServerMethods.Units.TrapTrainShorten, (call, body) => Shorten(call, body).ToTraining());
        routes.On(ServerMethods.Units.TroopHealShorten, (call, body) => Shorten(call, body).ToHealing());
        routes.On(ServerMethods.Units.TrapHealShorten, (call, body) => Shorten(call, body).ToHealing());
        routes.On(ServerMethods.Units.TroopTrainCancel, Cancel);
        routes.On(ServerMethods.Units.TrapTrainCancel, Cancel);
        routes.On(ServerMethods.Units.TroopHealCancel, Cancel);
        routes.On(ServerMethods.Units.TrapHealCancel, Cancel);
        routes.On(ServerMethods.Units.TroopDismiss, Dismiss);
        routes.On(ServerMethods.Units.TrapDismiss, Dismiss);
    }

    static UnitOperationResponse Train(Call call, TrainRequest body)
    {
        var player = call.Player;
        var (unit, amount) = Read(body.troops ?? body.traps);
        var force = player.Army.Of(unit.IsTrap);
        Refuse.If(!unit.Class.IsUnlocked(player.Research.HasEffect), "not researched");
        Refuse.If(amount > player.Trainable(unit.IsTrap), "too many");
        return Start(call, force, new() { [unit.Id] = amount }, heals: false, body.useHard).ToTraining();
    }

    static UnitHealOperationResponse Heal(Call call, HealRequest body)
    {
        var units = (body.troops ?? body.traps ?? []).Select(Read).ToArray();
        Refuse.If(units.Length == 0 || units.Any(stack => stack.Unit.IsTrap != units[0].Unit.IsTrap), "units");
        var force = call.Player.Army.Of(units[0].Unit.IsTrap);
        var counts = new Dictionary<string, int>();
        counts.Add(units.Select(stack => KeyValuePair.Create(stack.Unit.Id, stack.Amount)));
        Refuse.If(counts.Total > call.Player.Healable(units[0].Unit.IsTrap), "too many");
        force.Wounded.Take(counts);
        return Start(call, force, counts, heals: true, body.useHard).ToHealing();
    }

    /// <summary>Whoever pays with premium currency has them at once.</summary>
    static UnitOrder Start(Call call, Force force, Dictionary<string, int> units, bool heals, bool useHard)
    {
        Refuse.If(force.Orders.Exists(order => order.Heals == heals), "slot busy");
        var player = call.Player;
        var cost = player.CostOf(units, heals);
        var seconds = player.SecondsFor(units, heals);
        if (useHard)
        {
            player.Pay(GameConstants.HardCurrencyId, Prices.Premium.Of(cost, seconds));
            UnitEvents.Join(call, player, force, units, heals);
            return new() { Id = "", Heals = heals, Units = units, Finish = call.Now };
        }

        player.Pay(cost);
        var order = UnitEvents.Start(call, player, force, heals, units, call.Now.AddSeconds(seconds));
        order.Paid = cost;
        return order;
    }

    static UnitOrder Shorten(Call call, SpeedUpRequest body)
    {
        var (force, order) = Named(call);
        Func<TimeskipData, bool> suits = (force == call.Player.Army.Traps, order.Heals) switch
        {
            (false, false) => item => item.speedup_army,
            (false, true) => item => item.speedup_recovery_army,
            (true, false) => item => item.speedup_building_traps,
            (true, true) => item => item.speedup_recovery_traps,
        };
        UnitEvents.SetFinish(call, call.Player, order,
            order.Finish - SpeedUps.Pay(call, body, order.Finish, suits));
        return order;
    }

    static void Cancel(Call call)
    {
        var (force, order) = Named(call);
        call.Player.GainBack(call, call.Player.RefundOf(order));
        force.Orders.Remove(order);
        if (order.Heals) force.Wounded.Add(order.Units);
    }

    static void Dismiss(Call call, SpecificUnitStack body)
    {
        var (unit, amount) = Read(body);
        call.Player.Army.Of(unit.IsTrap).Home.Take([new(unit.Id, amount)]);
    }

    static (Force Force, UnitOrder Order) Named(Call call)
    {
        var army = call.Player.Army;
        foreach (var force in new[] { army.Troops, army.Traps })
            if (force.Orders.Find(order => order.Id == call.Path(0)) is { } order) return (force, order);
        throw new Refusal(ServerError.ImpossibleToCancel, "no operation");
    }

    public static (UnitKind Unit, int Amount) Read(SpecificUnitStack? stack)
    {
        var unit = Refuse.IfNull(UnitTables.Find(stack?.GetId() ?? ""), "unit");
        Refuse.IfNoAmount(stack!.amount);
        return (unit, stack.amount);
    }
}
