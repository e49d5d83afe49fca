using System.Text.Json.Serialization;

namespace Ostrevalde.Rules.Wire;

/// <summary>The account of one troop battle. What its reader may not know is absent.</summary>
public record BattleReport
{
    public const string Castle = "castle", Rally = "rally", Garrison = "garrison", Camp = "camp", Resource = "resource";

    public string? type;
    public BattleParticipant? attacker, defender;
    public PhaseResult? status;

    /// <summary>What the attacker gained and the defender lost.</summary>
    public ResourceChange[]? loots;
    public BattleRound[]? rounds;

    /// <summary>Nobody came back to tell of an army that is absent.</summary>
    [JsonIgnore]
    public bool IsDefenderKnown => defender?.army is not null;

    public sealed record BattleParticipant
    {
        public string? host, playerName, guildTag, playerAvatar, playerRace;

        /// <summary>One for each owner; the heroes belong with the first.</summary>
        public Army[]? army;
        public Hero[]? heroes;
        public MightStatus? might;
        public float playerExp;
        public int morale;
        public WallStatus? wall;
        public Location? location;
    }

    public sealed record Army
    {
        public string owner = "";
        public UnitStatus[] units = [];
    }

    /// <param name="category">"troop" or "trap".</param>
    /// <param name="amount">Unharmed ones; all three numbers together went into the battle.</param>
    public sealed record UnitStatus(string unit_id, string category, int amount = 0, int damaged = 0, int dead = 0);

    public sealed record Hero(string hero_id, int? lvl = null, int? rank = null, string? grade = null, float exp = 0);

    public sealed record MightStatus(float start, float end);

    public sealed record WallStatus(float startHp, float currentHp, float maxHp);

    public sealed record Location(string kingdom, int[] xy, string? entity = null);

    /// <summary>How each phase ended for the attacker, and the whole for the defender.</summary>
    public sealed record PhaseResult(string battle, string siege, string encounter, string? defender = null)
    {
        public const string Success = "success", Failure = "failure", CompleteFailure = "complete_failure";
    }

    public sealed record ResourceChange(string lootId, int amount);

    public sealed record BattleRound
    {
        public const string Siege = "siege", Encounter = "encounter";

        public RoundDetails attackPlayer = new(), defensePlayer = new();
        public int round;
        public string stage = "";
        public float wallHp;

        public sealed record RoundDetails
        {
            public UsedAttackForce[] usedAttackForce = [];

            /// <summary>The side's own losses, as negative amounts.</summary>
            public Unit[] defeated = [];
            public int morale;
            public long totalMight;

            /// <summary>So many units of one kind struck another kind.</summary>
            public sealed record UsedAttackForce(string unit_type, string fight_with, int amount);

            public sealed record Unit(string unit_id, int amount);
        }
    }
}
