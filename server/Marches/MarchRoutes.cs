namespace Ostrevalde.Server.Marches;

static class MarchRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Expeditions.Get);
        routes.On(ServerMethods.Expeditions.GetByKingdom);
        routes.On(ServerMethods.Expeditions.GetById);
        routes.On(ServerMethods.Expeditions.GetOwn, Answer.EmptyList);
        routes.On(ServerMethods.Expeditions.Start);
        routes.On(ServerMethods.Expeditions.Recall);
        routes.On(ServerMethods.Expeditions.Shorten);
        routes.On(ServerMethods.Expeditions.GetHostileInfo, Answer.EmptyList);
        routes.On(ServerMethods.Expeditions.GetRallies, Answer.EmptyList);
        routes.On(ServerMethods.Expeditions.RecallRallyAllies);
        routes.On(ServerMethods.Expeditions.ProtoGet, NoMarches);
        routes.On(ServerMethods.Expeditions.ProtoGetByKingdom, NoMarches);
        routes.On(ServerMethods.Expeditions.GetAssists, Assists);
        routes.On(ServerMethods.Expeditions.GetReinforceStatus, Reinforcements);
        routes.On(ServerMethods.Expeditions.RecallAssistAllies);
        routes.On(ServerMethods.Expeditions.DebugShorten);
        routes.On(ServerMethods.Other.BattleSimulate);
        routes.On(ServerMethods.Other.MonsterSimulate);
    }

    static Answer Assists(Call call) => Answer.Ok(new { garrison = Array.Empty<object>(), reinforce = Array.Empty<object>() });

    static Answer Reinforcements(Call call) => Answer.Ok(new { taken = 0, maxLimit = 0, embassyLevel = 0 });

    // An empty message is a list without marches.
    static Answer NoMarches(Call call) => Answer.Bytes([]);
}
