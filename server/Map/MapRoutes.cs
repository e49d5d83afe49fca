using Ostrevalde.Rules.Land;
using Ostrevalde.Server.Marches;
using ServerCommunication.Protobuf;

namespace Ostrevalde.Server.Map;

/// <summary>What a kingdom's map shows.</summary>
static class MapRoutes
{
    const int ScanRange = 24;

    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Kingdoms.GetInfo, call => Describe(call, call.Player.Kingdom));
        routes.On(ServerMethods.Kingdoms.GetInfoById, call => Describe(call, call.Path(0)));
        routes.On(ServerMethods.Kingdoms.GetArea);
        routes.On(ServerMethods.Kingdoms.GetScoutCost, call =>
            new ScoutCostResponse(
                Scout.Cost(call, call.World.Fields.LookAt(call.Player.Kingdom, [call.Number(0), call.Number(1)]))));
        routes.On(ServerMethods.Kingdoms.ProtoGetArea, Scan);
    }

    static KingdomMapInfoResponse Describe(Call call, string id)
    {
        var kingdom = Refuse.IfNull(call.World.Kingdoms.Look(id), "kingdom", ServerError.NoSuchKingdom);
        // A guest has no castle there, and begins in the middle.
        var center = id == call.Player.Kingdom ? call.Player.Castle : [KingdomLand.Edge / 2, KingdomLand.Edge / 2];
        return new(id, center, kingdom.MonstersUntil) { mapLevels = [new(1, KingdomLand.Edge / 2)] };
    }

    static RouteScanArea Scan(Call call)
    {
        var (x, y) = (call.Number(1), call.Number(2));
        var fields = call.World.Fields.Around(call.Path(0), x, y, ScanRange).Select(field => Describe(call, field));
        return new() { Center = { (uint)Math.Max(x, 0), (uint)Math.Max(y, 0) }, Range = ScanRange, Locations = { fields } };
    }

    static ScanField Describe(Call call, Field field)
    {
        var holder = call.World.Players.Look(field.Holder);
        var isTown = field.Entity == Field.Town;
        var described = new ScanField
        {
            Xy = { field.Place.Select(part => (uint)part) },
            Entity = Enum.Parse<ScanField.Types.Entity>(field.Entity.Replace("_", ""), ignoreCase: true),
            Lvl = (uint)(isTown ? holder!.Town.HighestLevel(BuildingId.Castle) : field.Level),
            RemainingAmount = field.Amount,
            User = holder is null ? null : Describe(call, holder),
        };
        if (isTown) described.VisualEffects.AddRange(Castles.Effects(holder!, call.Now).Select(Describe));
        return described;
    }

    static VisualEffect Describe(string effect) =>
        new() { EffectId = Enum.Parse<VisualEffect.Types.VisualEffectId>(effect.Replace("_", ""), ignoreCase: true) };

    static ScanPlayer Describe(Call call, Player player)
    {
        var guild = call.World.Guilds.Look(player.Guild);
        return new()
        {
            Id = player.Id,
            Name = player.Name,
            Race = Enum.Parse<ScanPlayer.Types.Race>(player.Race, ignoreCase: true),
            Guild = guild is null ? null : new() { Name = guild.Name, Tag = guild.Tag },
        };
    }
}
