namespace Ostrevalde.Rules.Wire;

/// <summary>What the server's records of a player have in common.</summary>
public class User
{
    public string _id = "";
    public string name = "";
}

/// <summary>The player's own record. Each domain takes its fields from it.</summary>
public sealed class UserOwn : User
{
    public BackpackItem[] backpack = [];
    public string guild = "";
    public PrivateGuildApplication[] applications = [];
    public GiftInfo[] guildGifts = [];
    public GuildCoinInfo? guildCoins;
    public string race = "";
    public float energy, stamina;
    public BuffResponse[] activeBuffs = [];
    public FieldBuff[] fieldBuffs = [];
    public MightStatus? might;
    public StatGroup? stats;
    public int lvl, claimedLvl;
    public float experience;
    public DateTime? guildJoiningCooldown;
    public bool guildGiftAnonymity;
    public DateTime? relocatorStarterExpiration;

    /// <summary>Not empty when the account is linked to a social login.</summary>
    public string fb = "";
    public bool? raterClaimed;

    public sealed record BackpackItem(string item_id, double amount);
    public sealed record GuildCoinInfo(double recentlyEarned, DateTime resetDate);
    public sealed record MightStatus(double buildings, double heroes, double technology, double troops, double traps,
        double quest);
    public sealed record StatGroup(double enemyTroopsDefeated);

    public sealed record FieldBuff(FieldBuff.Field field, FieldBuff.Buff[] buffs)
    {
        public sealed record Field(int[] xy, string kingdom);
        public sealed record Buff(string buffId, int value, DateTime finishTimestamp);
    }
}

/// <summary>What anybody may know of a player.</summary>
public sealed class UserPublic : User
{
    public string avatar = "", guildId = "", guildTag = "", guildName = "";
    public long might;
    public int lvl;
    public Location? location;
    public float troopKilled;

    public sealed record Location(int[] xy, string kingdom);
}

/// <summary>Something that strengthens a player for a while.</summary>
public sealed record BuffResponse(string buffId, DateTime startTimestamp, DateTime finishTimestamp);
