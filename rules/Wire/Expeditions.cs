namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Expeditions
    {
        public static readonly Method
            Get = new(301, GET, "/expedition/all/public-info", RequestTag.MapExpeditions),
            GetByKingdom = new(302, GET, "/expedition/all/public-info/{0}"),
            GetById = new(303, GET, "/expedition/info/{0}"),
            GetOwn = new(304, GET, "/expedition/own"),
            Start = new(305, POST, "/expedition/start", RequestTag.MapExpeditions),
            Recall = new(306, POST, "/expedition/cancel/{0}", RequestTag.MapExpeditions),
            Shorten = new(307, POST, "/expedition/speedup/{0}", RequestTag.MapExpeditions),
            GetHostileInfo = new(310, GET, "/watchtower/info"),
            GetRallies = new(311, GET, "/expedition/rallies"),
            RecallRallyAllies = new(312, POST, "/expedition/rally-ally/cancel"),
            ProtoGet = new(320, GET, "/expedition/proto/all/public-info"),
            ProtoGetByKingdom = new(321, GET, "/expedition/proto/all/public-info/{0}"),
            GetAssists = new(313, GET, "/army/military-assist"),
            GetReinforceStatus = new(314, GET, "/army/reinforce/limit/{0}"),
            RecallAssistAllies = new(315, POST, "/expedition/military-assist/cancel"),
            DebugShorten = new(399, POST, "/debug/expedition/speedup");
    }
}

partial class Topics
{
    public static readonly Topic
        Expedition = new(Channels.Kingdom, "EXPEDITION_INFO"),
        ExpeditionReturned = new(Channels.Personal, "EXPEDITION_RETURNED"),
        RallyStart = new(Channels.Guild, "RALLY_START"),
        RallyUpdated = new(Channels.Guild, "RALLY_UPDATE"),
        RallyJoin = new(Channels.Guild, "RALLY_JOIN"),
        AssistStart = new(null, "MILITARY_ASSIST_START"),
        AssistAttacked = new(null, "MILITARY_ASSIST_ATTACKED");
}
