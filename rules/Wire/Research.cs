namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Research
    {
        public static readonly Method
            Status = new(701, GET, "/research"),
            Start = new(702, POST, "/research/start"),
            Shorten = new(703, POST, "/research/speedup/{0}"),
            Cancel = new(704, POST, "/research/cancel/{0}"),
            DebugChangeLevel = new(796, POST, "/debug/change/technology"),
            DebugUnlockAll = new(797, POST, "/debug/perks/unlock/all"),
            DebugLocKAll = new(798, POST, "/debug/perks/reset/all"),
            DebugGetEffects = new(799, GET, "/debug/perks/all");
    }
}
