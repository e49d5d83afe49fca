namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class Heroes
    {
        public static readonly Method
            Get = new(1001, GET, "/hero/all"),
            SetStation = new(1002, POST, "/army/station"),
            Upgrade = new(1003, POST, "/hero/grade/upgrade"),
            ShortenUpgrade = new(1004, POST, "/hero/grade/speedup"),
            UseExpItem = new(1005, POST, "/hero/exp/item"),
            Uprank = new(1006, POST, "/hero/rank/upgrade"),
            ShortenUprank = new(1007, POST, "/hero/rank/speedup"),
            SetGear = new(1008, POST, "/hero/equip/item"),
            DebugEditHero = new(1099, POST, "/debug/hero/edit"),
            DebugEditAllHeroes = new(1098, POST, "/debug/hero/edit/all"),
            DebugResetHero = new(1097, POST, "/debug/hero/reset"),
            DebugResetAllHeroes = new(1096, POST, "/debug/hero/reset/all");
    }
}

partial class Topics
{
    public static readonly Topic<HeroExpMessage> HeroExpChange = new(null, "HERO_EXP");
}

public sealed record HeroExpMessage(string _id, float exp, int lvl);
