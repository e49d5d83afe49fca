namespace Ostrevalde.Rules.Wire;

partial class ServerMethods
{
    public static class User
    {
        public static readonly Method<RegisterRequest, CreateUserResponse> Create = new(1, POST, "/auth/register",
            status: 201) { access = Access.Versioned };
        public static readonly Method<LoginRequest, TokenResponse> Login = new(6, POST,
            "/auth/login") { access = Access.Versioned };

        public static readonly Method<UserOwn> Get = new(3, GET, "/user");
        public static readonly Method<UserPublic>
            GetById = new(4, GET, "/user/get/{0}"),
            GetByName = new(5, GET, "/user/name/{0}");

        public static readonly Method<InstanceRequest, Nothing> SetInstanceId = new(8, POST, "/user/instanceid/set");
        public static readonly Method<NameRequest, NameResponse>
            SetName = new(9, POST, "/user/set/name"),
            CheckNameValid = new(10, POST, "/user/check/valid");

        public static readonly Method<LinkRequest, LinkResponse> LinkToFB = new(11, POST, "/auth/link/to/fb");
        public static readonly Method<RestoreRequest, CredentialsResponse> LinkFromFB = new(12, POST,
            "/auth/link/from/fb") { access = Access.Versioned };
        public static readonly Method<RestoreRequest, Nothing> DebugUnlinkFromFB = new(99, POST, "/debug/unlink/fb",
            status: 204);
    }
}

/// <summary>What the server's records of a player have in common.</summary>
public class User
{
    public string _id = "";
    public string name = "";
    public string race = "";
}

/// <summary>The player's own record. Each domain takes its fields from it.</summary>
public sealed class UserOwn : User
{
    public BackpackItem[] backpack = [];
    public string guild = "";
    public PrivateGuildApplication[] applications = [];
    public GiftInfo[] guildGifts = [];
    public GuildCoinInfo? guildCoins;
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

    /// <summary>The account has been linked before there were secret words, and whoever knows its name gets in.</summary>
    public bool lacksSecretWord;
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

public sealed record RegisterRequest(string race, string name);
public sealed record CreateUserResponse(string login, string password, string name, string race);

public sealed record LoginRequest(string login, string password);
public sealed record TokenResponse(string token, DateTime expires);

public sealed record InstanceRequest(string iid);
public sealed record NameRequest(string newName);

/// <param name="name">The new name; of a checked one why it may not be taken, and nothing for a good one.</param>
public sealed record NameResponse(string? name);

/// <param name="token">The social login's, with the player's secret word.</param>
/// <param name="select">Which of two accounts stays, as its choice says.</param>
public sealed record LinkRequest(string token, string login, string password, int? select = null);

/// <param name="conflicts">Both accounts that belong to the social login, when the player has to choose.</param>
/// <param name="hard">The reward, which everybody gets once.</param>
public sealed record LinkResponse(LinkedAccountInfo[]? conflicts = null, long? hard = null);

/// <summary>One of several accounts that belong to the same social login.</summary>
/// <param name="lastActive">Milliseconds; negative when nobody knows.</param>
public sealed record LinkedAccountInfo(string userId, string name, long lastActive, int select, UserOwn.MightStatus? might);

public sealed record RestoreRequest(string token);
public sealed record CredentialsResponse(string? login, string? password);
