namespace Ostrevalde.Game.Guild;

public enum GuildRecruitmentStyle { Open, Closed }

/// <summary>A guild and its members.</summary>
public sealed record GuildInfo
{
    public string id = "", name = "", tag = "", language = "", message = "";
    public int kingdomId, maxMembers, memberCount;
    public GuildRecruitmentStyle recruitmentStyle;
    public LeaderInfo leader = new("", "");

    /// <summary>Empty as long as only the guild's card is known.</summary>
    public Member[] members = [];
    public GuildBanner banner = new("", "", "", "");
    public long might;

    /// <summary>The common box: its kind, the keys towards its opening, its level
    /// and what it has gathered for the next.</summary>
    public string guildBox = "";
    public int keys, giftLvl, boxExp;
    public GuildHelpRequest[] helpRequests = [];

    /// <summary>When a guild with too few members breaks up.</summary>
    public DateTime? autoDisbandTime;

    /// <summary>The newest line on its board.</summary>
    public DateTime? lastDiplomaticChatTime;

    public sealed record LeaderInfo(string id, string name);

    public sealed record Member
    {
        public const int Unknown = -1;

        public string id = "", name = "", avatar = "";
        public int rank, lvl;
        public DateTime joinDate, lastActive;
        public long might, kills;
        public KingdomMapPoint? location;

        /// <summary>How many troops of others are with him, and for how many his embassy
        /// has room; known once they were asked for.</summary>
        public int reinforceTaken = Unknown, reinforceCapacity = Unknown, embassyLevel = Unknown;
    }
}

/// <summary>A player who would like to join the own guild.</summary>
public sealed record GuildApplication(string playerId, string name, string avatar, long might, DateTime date);
