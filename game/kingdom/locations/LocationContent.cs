namespace Ostrevalde.Game.Kingdom;

/// <summary>A monster of one level on the kingdom map.</summary>
public sealed class MonsterLocationContent
{
    public sealed record DropData(string id, int level = 0);

    public string id = "", name = "";
    public int level, energyCost, hp;
    public readonly List<DropData> drops = [];
}

/// <summary>A resource field of one level on the kingdom map.</summary>
public sealed record ResourceLocationContent(string id, string name, int level, string resourceId, int resourceAmount,
    float gatherSpeed);

/// <summary>The largest army that may hunt a monster of this level, and how fast it travels.</summary>
public sealed record HuntLevelContent(int monsterLevel, int armyLimit, int travelSpeed);
