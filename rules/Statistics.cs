namespace Ostrevalde.Rules;

/// <summary>What a player is counted for, by the names that quests and windows ask for.</summary>
public static class Statistics
{
    public const string DefeatedUnits = "defeatedUnits", WonAttacks = "wonBattles|attack",
        WonDefences = "wonBattles|defense",
        Scouts = "performedScouts", GuildHelps = "performedGuildHelps";

    public static string Trained(string unit) => "trainedUnits|" + unit;

    public static string DefeatedMonsters(int level) => "defeatedMonsters|" + level;

    public static string Gathered(string resource) => "gatheredResources|" + resource;
}
