namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class UserProfile
    {
        public static readonly Method<Dictionary<string, double>> LoadStats = new(1401, GET, "/statistic");
        public static readonly Method<ClaimLevelResponse> ClaimLevel = new(1402, POST, "/user/claim/lvl");
        public static readonly Method<ClaimRaterResponse> ClaimRater = new(1403, POST, "/user/claim/rater");

        public static readonly Method<ExperienceRequest, Nothing> DebugAddExp = new(1495, POST, "/debug/user/xp/add",
            status: 204);
        public static readonly Method<Nothing>
            DebugResetExp = new(1496, POST, "/debug/user/xp/reset", status: 204),
            DebugResetAll = new(1498, POST, "/debug/statistic/reset/all", status: 204);
        public static readonly Method<StatisticRequest, Nothing>
            DebugReset = new(1497, POST, "/debug/statistic/reset/one", status: 204),
            DebugChange = new(1499, POST, "/debug/statistic/change", status: 204);
    }
}

partial class Topics
{
    public static readonly Topic<ExpChangeMessage> PlayerExpChange = new(null, "PLAYER_EXP");
    public static readonly Topic<StatisticChange> StatisticChange = new(null, "STATISTIC");
}

public sealed record ExpChangeMessage(float experience, int lvl);
/// <param name="value">How much has been added.</param>
public sealed record StatisticChange(string type, float value);

public sealed record ClaimLevelResponse(int last, int curr);
public sealed record ClaimRaterResponse(ItemStackResponse[]? rewards);
public sealed record ExperienceRequest(float amount);
public sealed record StatisticRequest(string type, long value = 0);
