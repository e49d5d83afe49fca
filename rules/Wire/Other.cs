namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Other
    {
        public static readonly Method<Nothing>
            Time = new(1201, HEAD, "/core/ping", status: 204) { access = Access.Open },
            TimeVersioned = new(1205, GET, "/core/time", status: 204);

        public static readonly Method<VersionResponse> Version = new(1204, GET, "/core/version") { access = Access.Open };

        public static readonly Method<BattleInput, BattleReport> BattleSimulate = new(1202, POST, "/simulate/battle");
        public static readonly Method<BattleInput, InboxMessageDetailsHunt> MonsterSimulate = new(1203, POST,
            "/simulate/attack-monster");

        public static readonly Method<BugReport, Nothing> ReportBug = new(1299, POST, "/debug/bug/report", status: 204);
    }
}

public sealed record VersionResponse(string server, string content);

public sealed record BugReport(string report, string category, string os, string version)
{
    /// <summary>The client's newest errors.</summary>
    public string log { get; init; } = "";

    /// <summary>A PNG of the screen, if there is one.</summary>
    public string? base64img { get; init; }
}
