namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Other
    {
        public static readonly Method
            Time = new(1201, HEAD, "/core/ping") { access = Access.Open },
            BattleSimulate = new(1202, POST, "/simulate/battle"),
            MonsterSimulate = new(1203, POST, "/simulate/attack-monster"),
            Version = new(1204, GET, "/core/version") { access = Access.Open },
            TimeVersioned = new(1205, GET, "/core/time"),
            ReportBug = new(1299, POST, "/debug/bug/report");
    }
}
