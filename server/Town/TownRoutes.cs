using Ostrevalde.Server.Content;
using Ostrevalde.Server.Shop;

namespace Ostrevalde.Server.Town;

static class TownRoutes
{
    record BuildBody(string building_type, int x, int y, int rotation = 0);
    record UpgradeBody(bool useHard = false);
    record MoveBody(int x, int y);
    record WallBody(float building_hp);
    record LevelBody(string building_id, int building_lvl);
    record ResourcesBody(Dictionary<string, double> resources);

    public static void Map(RouteTable routes)
    {
        routes.Player(101, "GET /town", Get);
        routes.Player<SpeedUp>(102, "PATCH /town/wallhp/speedup", RepairWall);
        routes.Player<BuildBody>(103, "POST /building/build", Build);
        routes.Player<UpgradeBody>(104, "POST /building/upgrade/{id}", Upgrade);
        routes.Player(105, "POST /building/demolish/{id}", Demolish);
        routes.Player(106, "POST /building/cancel/{id}", Cancel);
        routes.Player<SpeedUp>(107, "POST /building/speedup/{id}", Shorten);
        routes.Player<MoveBody>(108, "POST /building/move/{id}", Move);
        routes.Debug(194, "POST /debug/buffs/reset", ResetBuffs);
        routes.Debug<WallBody>(195, "POST /debug/building/change/wall/hp", SetWall);
        routes.Debug<LevelBody>(197, "POST /debug/building/change-level", SetLevel);
        routes.Debug(198, "POST /debug/building/demolish/{id}", Remove);
        routes.Debug<ResourcesBody>(199, "POST /debug/set/resources", SetResources);
    }

    static Answer Get(Call call)
    {
        var town = call.Player.Town;
        return Answer.Ok(new
        {
            xSize = Holding.Edge,
            ySize = Holding.Edge,
            buildings = town.Buildings.Select(building => building.ToWire()),
            inventory = town.Stocks.Select(stock => new { resource_id = stock.Key, amount = stock.Value }),
            wallHp = town.WallHitPoints,
            lastSiegeTs = town.LastSiege,
        });
    }

    static Answer Build(Call call, BuildBody body)
    {
        var (player, town) = (call.Player, call.Player.Town);
        var first = Refuse.IfNull(BuildingTables.Find(body.building_type, 1), "building");
        Refuse.If(!first.Overall.buildable, "not for building");
        Refuse.If(town.Operation != null, "slot busy");
        Refuse.If(!Rules.Buildings.RequirementsMet(first.Requirements, town.LevelForRequirements), "requirements");
        Refuse.If(town.Count(first.Type) >= town.AllowedCopies(first.Type), "copies");
        Refuse.If(!town.IsFree(body.x, body.y, first.Overall.building_size), "place");

        player.Pay(first.Price);
        var building = town.Add(first.Type, body.x, body.y, body.rotation);
        TownEvents.Start(call, player, building, Building.Build, Rules.Buildings.BuildSeconds(first.Seconds, player.Bonuses));
        return Answer.Created(building.ToWire());
    }

    static Answer Upgrade(Call call, UpgradeBody body)
    {
        var (player, town, building) = (call.Player, call.Player.Town, Named(call));
        var next = Refuse.IfNull(BuildingTables.Find(building.Type, building.Level + 1), "highest level");
        Refuse.If(building.Operation != null || town.Operation != null && !body.useHard, "slot busy");
        Refuse.If(!Rules.Buildings.RequirementsMet(next.Requirements, town.LevelForRequirements), "requirements");

        var seconds = Rules.Buildings.BuildSeconds(next.Seconds, player.Bonuses);
        if (body.useHard)
        {
            player.Pay("hard_currency", Prices.Premium.Of(next.Price, seconds));
            TownEvents.Raise(call, player, building);
        }
        else
        {
            player.Pay(next.Price);
            TownEvents.Start(call, player, building, Building.Upgrade, seconds);
        }
        return Answer.Ok(building.ToWire());
    }

    static Answer Demolish(Call call)
    {
        var (player, town, building) = (call.Player, call.Player.Town, Named(call));
        Refuse.If(town.Operation != null, "slot busy");
        Refuse.If(!building.Figures.Overall.building_destroy, "stands for ever");
        if (building.Figures.Overall.destroy_time > 0) TownEvents.Start(call, player, building, Building.Demolish, building.Figures.Overall.destroy_time);
        else town.Change(player.Bonuses, () => town.Buildings.Remove(building));
        return Answer.Ok(building.ToWire());
    }

    static Answer Cancel(Call call)
    {
        var (player, building) = (call.Player, Named(call));
        Refuse.If(building.Operation == null, "no operation", "ImpossibleToCancel");
        player.Gain(building.Refund);
        if (building.Operation == Building.Build) player.Town.Buildings.Remove(building);
        building.Rest();
        return Answer.Done;
    }

    static Answer Shorten(Call call, SpeedUp body)
    {
        var building = Named(call);
        var finish = building.Finish ?? throw new Refusal(Refuse.InvalidRequest, "no operation");
        TownEvents.SetFinish(call, call.Player, building, finish - body.Pay(call.Player, call.Now, finish, item => item.speedup_constructing));
        return Answer.Ok(building.ToWire());
    }

    static Answer Move(Call call, MoveBody body)
    {
        var building = Named(call);
        Refuse.If(!building.Figures.Overall.building_mobility, "cannot be moved");
        Refuse.If(!call.Player.Town.IsFree(body.x, body.y, building.Size, building), "place");
        (building.X, building.Y) = (body.x, body.y);
        return Answer.Ok(building.ToWire());
    }

    static Answer RepairWall(Call call, SpeedUp body)
    {
        var (player, town) = (call.Player, call.Player.Town);
        var statistics = town.Statistics(player.Bonuses);
        var end = town.WallRepairEnd(call.Now, statistics);
        Refuse.If(end <= call.Now || town.WallRepairStart > call.Now, "no repair");
        town.RepairWall(body.Pay(player, call.Now, end, item => item.speedup_castle_wall), statistics);
        return Answer.Ok(new { wallHp = town.WallHitPoints });
    }

    static Building Named(Call call) => Refuse.IfNull(call.Player.Town.Find(call.Path("id")), "building");

    static Answer ResetBuffs(Call call)
    {
        call.Player.Buffs.Clear();
        return Answer.Done;
    }

    static Answer SetWall(Call call, WallBody body)
    {
        call.Player.Town.WallHitPoints = Math.Max(body.building_hp, 0);
        return Answer.Done;
    }

    static Answer SetLevel(Call call, LevelBody body)
    {
        var building = Refuse.IfNull(call.Player.Town.Find(body.building_id), "building");
        Refuse.If(BuildingTables.Find(building.Type, body.building_lvl) == null, "level");
        call.Player.Town.Change(call.Player.Bonuses, () => building.Level = body.building_lvl);
        return Answer.Done;
    }

    static Answer Remove(Call call)
    {
        var (town, building) = (call.Player.Town, Named(call));
        town.Change(call.Player.Bonuses, () => town.Buildings.Remove(building));
        return Answer.Done;
    }

    static Answer SetResources(Call call, ResourcesBody body)
    {
        foreach (var (resource, amount) in body.resources.Where(resource => call.Player.Town.Stocks.ContainsKey(resource.Key)))
            call.Player.Town.Stocks[resource] = Math.Max(amount, 0);
        return Answer.Done;
    }
}
