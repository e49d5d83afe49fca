namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Research
    {
        public static readonly Method<ResearchStatusResponse> Status = new(701, GET, "/research");
        public static readonly Method<ResearchRequest, ResearchOperationResponse> Start = new(702, POST,
            "/research/start", RequestTag.Research) { statuses = [200, 201] };
        public static readonly Method<SpeedUpRequest, ResearchOperationResponse> Shorten = new(703, POST,
            "/research/speedup/{0}", RequestTag.Research) { statuses = [200, 201] };
        public static readonly Method<Nothing> Cancel = new(704, POST, "/research/cancel/{0}", RequestTag.Research, 204);

        public static readonly Method<TechnologyRequest, Nothing> DebugChangeLevel = new(796, POST,
            "/debug/change/technology", status: 204);
        public static readonly Method<Nothing>
            DebugUnlockAll = new(797, POST, "/debug/perks/unlock/all", status: 204),
            DebugLocKAll = new(798, POST, "/debug/perks/reset/all", status: 204);
        public static readonly Method<ResearchEffect[]> DebugGetEffects = new(799, GET, "/debug/perks/all");
    }
}

public sealed record UnlockedTech(string technology_id, int technology_lvl);

public sealed record ResearchStatusResponse(ResearchOperationResponse? researching = null)
{
    public UnlockedTech[] unlocked { get; init; } = [];
}

public sealed record ResearchRequest(string technology_id, bool? useHard = null);
public sealed record TechnologyRequest(UnlockedTech technology);

/// <summary>A technology on its way to a level. Without an end it has got there already.</summary>
public sealed record ResearchOperationResponse(
    string _id = "", string technology_id = "", int technology_lvl = 0, DateTime? startTimestamp = null,
        DateTime? finishTimestamp = null);
