namespace Ostrevalde.Rules.Wire;

/// <summary>A place on a kingdom's map, and what stood there.</summary>
public sealed record ReportLocation(string kingdom = "", int[]? xy = null, string entity = "", int lvl = 0);

public sealed record InboxMessageDetailsLoot(string lootId, float amount);

/// <summary>What the system, a guild or another player writes.</summary>
/// <param name="body">Text ids in angle brackets are replaced by their texts.</param>
public sealed record InboxMessageDetailsMail(string body, InboxMessageDetailsMail.Reward[]? rewards = null, string? guildId = null)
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
public sealed record InboxMessageDetailsHunt(InboxMessageDetailsHunt.Monster? monster, InboxMessageDetailsHunt.Player? attacker,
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
