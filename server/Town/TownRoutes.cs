using Ostrevalde.Server.Content;
using Ostrevalde.Server.Guilds;
using Ostrevalde.Server.Items;
using Ostrevalde.Server.Shop;

namespace Ostrevalde.Server.Town;

static class TownRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Town.Get, Get);
        routes.On(ServerMethods.Town.WallRepair, RepairWall);
        routes.On(ServerMethods.Town.Construct, Build);
        routes.On(ServerMethods.Town.Upgrade, Upgrade);
        routes.On(ServerMethods.Town.Demolish, Demolish);
        routes.On(ServerMethods.Town.Cancel, Cancel);
        routes.On(ServerMethods.Town.Shorten, Shorten);
        routes.On(ServerMethods.Town.Move, Move);
        routes.On(ServerMethods.Town.DebugResetBuffs, ResetBuffs);
        routes.On(ServerMethods.Town.DebugSetWallHp, SetWall);
        routes.On(ServerMethods.Town.DebugChangeLevel, SetLevel);
        routes.On(ServerMethods.Town.DebugDemolish, Remove);
        routes.On(ServerMethods.Town.DebugSetResources, SetResources);
    }

    static TownStatusResponse Get(Call call)
    {
        var town = call.Player.Town;
        return new(Holding.Edge, Holding.Edge, town.WallHitPoints, town.LastSiege,
            Holding.WallMaximum(town.Statistics(call.Player.Bonuses)), town.At)
        {
            buildings = [.. town.Buildings.Select(building => building.ToWire())],
            inventory = [.. town.Stocks.Select(stock => new ResourceStackResponse(stock.Key, stock.Value))],
        };
    }

    static BuildingStateResponse Build(Call call, BuildRequest body)
    {
        var player = call.Player;
        var town = player.Town;
        var first = Refuse.IfNull(BuildingTables.Find(body.building_type, 1), "building");
        Refuse.If(!first.Overall.buildable, "not for building");
        Refuse.If(town.Operation is not null, "slot busy");
        Refuse.If(!Rules.Buildings.RequirementsMet(first.Requirements, town.LevelForRequirements), "requirements");
        Refuse.If(town.Count(first.Type) >= town.AllowedCopies(first.Type), "copies");
        Refuse.If(!town.IsFree(body.x, body.y, first.Overall.building_size), "place");

        player.Pay(first.Price);
        var building = town.Add(first.Type, body.x, body.y, body.rotation);
        building.Paid = first.Cost;
        TownEvents.Start(call, player, building, Building.Build,
            Rules.Buildings.BuildSeconds(first.Seconds, player.Bonuses));
        return building.ToWire();
    }

    static BuildingStateResponse Upgrade(Call call, UpgradeRequest body)
    {
        var player = call.Player;
        var town = player.Town;
        var building = Named(call);
        var next = Refuse.IfNull(BuildingTables.Find(building.Type, building.Level + 1), "highest level");
        Refuse.If(building.Operation is not null || town.Operation is not null && !body.useHard, "slot busy");
        Refuse.If(!Rules.Buildings.RequirementsMet(next.Requirements, town.LevelForRequirements), "requirements");

        var seconds = Rules.Buildings.BuildSeconds(next.Seconds, player.Bonuses);
        if (body.useHard)
        {
            player.Pay(GameConstants.HardCurrencyId, Prices.Premium.Of(next.Price, seconds));
            TownEvents.Raise(call, player, building);
        }
        else
        {
            player.Pay(next.Price);
            building.Paid = next.Cost;
            TownEvents.Start(call, player, building, Building.Upgrade, seconds);
        }
        return building.ToWire();
    }

    static BuildingStateResponse Demolish(Call call)
    {
        var player = call.Player;
        var town = player.Town;
        var building = Named(call);
        Refuse.If(town.Operation is not null, "slot busy");
        Refuse.If(!building.Figures.Overall.building_destroy, "stands for ever");
        if (building.Figures.Overall.destroy_time > 0)
            TownEvents.Start(call, player, building, Building.Demolish, building.Figures.Overall.destroy_time);
        else town.Change(player.Bonuses, () => town.Buildings.Remove(building));
        return building.ToWire();
    }

    static void Cancel(Call call)
    {
        var player = call.Player;
        var building = Named(call);
        Refuse.If(building.Operation is null, "no operation", ServerError.ImpossibleToCancel);
        player.GainBack(call, building.Refund);
        if (building.Operation == Building.Build) player.Town.Buildings.Remove(building);
        building.Rest();
        Help.Cancel(call, player, building.Id);
    }

    static BuildingStateResponse Shorten(Call call, SpeedUpRequest body)
    {
        var building = Named(call);
        var finish = building.Finish ?? throw new Refusal(ServerError.InvalidRequest, "no operation");
        TownEvents.SetFinish(call, call.Player, building,
            finish - SpeedUps.Pay(call, body, finish, item => item.speedup_constructing));
        return building.ToWire();
    }

    static BuildingStateResponse Move(Call call, MoveRequest body)
    {
        var building = Named(call);
        Refuse.If(!building.Figures.Overall.building_mobility, "cannot be moved");
        Refuse.If(!call.Player.Town.IsFree(body.x, body.y, building.Size, building), "place");
        building.X = body.x;
        building.Y = body.y;
        return building.ToWire();
    }

    static WallRepairResponse RepairWall(Call call, SpeedUpRequest body)
    {
        var player = call.Player;
        var town = player.Town;
        var statistics = town.Statistics(player.Bonuses);
        var end = town.WallRepairEnd(call.Now, statistics);
        Refuse.If(end <= call.Now || town.WallRepairStart > call.Now, "no repair");
        town.RepairWall(SpeedUps.Pay(call, body, end, item => item.speedup_castle_wall), statistics);
        return new(town.WallHitPoints, Holding.WallMaximum(statistics), town.At);
    }

    static Building Named(Call call) => Refuse.IfNull(call.Player.Town.Find(call.Path(0)), "building");

    static void ResetBuffs(Call call)
    {
        call.Player.Buffs.Clear();
    }

    static void SetWall(Call call, WallHpRequest body)
    {
        call.Player.Town.WallHitPoints = Math.Max(body.building_hp, 0);
    }

    static void SetLevel(Call call, LevelRequest body)
    {
        var building = Refuse.IfNull(call.Player.Town.Find(body.building_id), "building");
        Refuse.If(BuildingTables.Find(building.Type, body.building_lvl) is null, "level");
        call.Player.Town.Change(call.Player.Bonuses, () =>
        {
            building.Level = body.building_lvl;
            building.Rest();
        });
    }

    static void Remove(Call call)
    {
        var town = call.Player.Town;
        var building = Named(call);
        town.Change(call.Player.Bonuses, () => town.Buildings.Remove(building));
    }

    static void SetResources(Call call, ResourcesRequest body)
    {
        foreach (var (resource, amount) in body.resources.Where(resource =>
            call.Player.Town.Stocks.ContainsKey(resource.Key)))
            call.Player.Town.Stocks[resource] = Math.Max(amount, 0);
    }
}
