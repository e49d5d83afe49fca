namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class UserProfile
    {
        public static readonly Method
            LoadStats = new(1401, GET, "/statistic"),
            ClaimLevel = new(1402, POST, "/user/claim/lvl"),
            ClaimRater = new(1403, POST, "/user/claim/rater"),
            DebugAddExp = new(1495, POST, "/debug/user/xp/add"),
            DebugResetExp = new(1496, POST, "/debug/user/xp/reset"),
            DebugReset = new(1497, POST, "/debug/statistic/reset/one"),
            DebugResetAll = new(1498, POST, "/debug/statistic/reset/all"),
            DebugChange = new(1499, POST, "/debug/statistic/change");
    }
}

partial class Topics
{
    public static readonly Topic<ExpChangeMessage> PlayerExpChange = new(null, "PLAYER_EXP");
}

public sealed record ExpChangeMessage(float experience, int lvl);
