namespace Ostrevalde.Rules.Wire;

/// <summary>A place on a kingdom's map, and what stood there.</summary>
public sealed record ReportLocation(string kingdom = "", int[]? xy = null, string entity = "", int lvl = 0);

public sealed record InboxMessageDetailsLoot(string lootId, float amount);

/// <summary>What the system, a guild or another player writes.</summary>
/// <param name="body">Text ids in angle brackets are replaced by their texts.</param>
public sealed record InboxMessageDetailsMail(string body, InboxMessageDetailsMail.Reward[]? rewards = null,
    string? guildId = null)
{
    public sealed record Reward(string item_id, int amount = 0, int lvl = 0);
}

/// <summary>All gathering that has come home, the latest first.</summary>
public sealed record InboxMessageDetailsGather(InboxMessageDetailsGather.InfoGather[] info)
{
    public sealed record InfoGather(InboxMessageDetailsLoot[] loots, ReportLocation location, DateTime gatherDate);
}

/// <summary>Resources that one player has sent another, the latest first.</summary>
public sealed record InboxMessageDetailsSupply(InboxMessageDetailsSupply.InfoSupply[] info)
{
    public sealed record InfoSupply(InboxMessageDetailsLoot[] loots, Player sendBy, Player sendTo, DateTime supplyDate);

    public sealed record Player(string name, string tag);
}

/// <summary>Who has looked over the player's walls, the latest first.</summary>
public sealed record InboxMessageDetailsScoutDefensive(InboxMessageDetailsScoutDefensive.InfoScout[] info)
{
    public sealed record InfoScout(ReportLocation location, ScoutingPlayer enemy, DateTime scoutDate);

    public sealed record ScoutingPlayer(string uid, string name, string guildTag);
}

/// <summary>How a hunt went.</summary>
public sealed record InboxMessageDetailsHunt(InboxMessageDetailsHunt.Monster? monster,
    InboxMessageDetailsHunt.Player? attacker,
    InboxMessageDetailsHunt.Loot[]? loots = null, string? status = null)
{
    public sealed record Monster(Monster.Health? hp, ReportLocation location)
    {
        public sealed record Health(float baseHp = 1, float start = 1, float end = 0);
    }

    public sealed record Player(string name, string guildTag, string avatar, float might, float exp, float multiplier,
        Player.Army army, HeroInfo[] heroes, ReportLocation location)
    {
        public sealed record Army(Unit[] start, Unit[] end, float lossPercent = 0);

        public sealed record Unit(string troop_id, int amount);
    }

    public sealed record HeroInfo(string hero_id, float exp, int? rank = null, int? lvl = null, string? grade = null);

    public sealed record Loot(string lootId, int amount);
}

/// <summary>What the own scout has seen. What he couldn't make out is absent.</summary>
public sealed record InboxMessageDetailsScoutOffensive(InboxMessageDetailsScoutOffensive.ScoutedPlayer? enemy)
{
    public TownInfo? town { get; init; }
    public ArmyInfo? army { get; init; }
    public ArmyInfo? trap { get; init; }
    public Hero[]? heroes { get; init; }
    public LeaderStatus? leader { get; init; }
    public ArmyInfo[]? reinforce { get; init; }
    public ArmyInfo? garrison { get; init; }

    public sealed record ScoutedPlayer(string uid, string name, string guildTag, string avatar, ReportLocation location,
        string? race = null);
    public sealed record Hero(string hero_id, string grade, int rank);
    public sealed record LeaderStatus(Hero? hero, bool inCastle);

    public sealed record TownInfo(TownInfo.Wall? wallHp, Dictionary<string, int>? buildings,
        Dictionary<string, float>? resources)
    {
        public sealed record Wall(bool estimated, float? amount);
    }

    public sealed record ArmyInfo(int? amount, bool estimated)
    {
        public ArmyTypeInfo? troops { get; init; }
        public ArmyTypeInfo? traps { get; init; }
        public Dictionary<string, UnitInfo>? wounded { get; init; }
        public Dictionary<string, UnitInfo>? damaged { get; init; }
        public string? playerName { get; init; }
        public string? playerRace { get; init; }
        public Hero[]? heroes { get; init; }
    }

    /// <param name="types">By kind, such as "Infantry".</param>
    /// <param name="units">By unit.</param>
    public sealed record ArmyTypeInfo(Dictionary<string, UnitInfo>? types, Dictionary<string, UnitInfo>? units);
    public sealed record UnitInfo(int amount, bool estimated);
}
