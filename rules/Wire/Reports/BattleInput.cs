using System.Text.Json.Serialization;

namespace Ostrevalde.Rules.Wire;

/// <summary>A battle made up by hand: two sides, or one side and a monster.</summary>
/// <remarks>What isn't there is said too, because a new battle has all three.</remarks>
public sealed class BattleInput
{
    [JsonIgnore(Condition = JsonIgnoreCondition.Never)]
    public Attacker? attacker = new();
    [JsonIgnore(Condition = JsonIgnoreCondition.Never)]
    public Defender? defender = new();
    [JsonIgnore(Condition = JsonIgnoreCondition.Never)]
    public Monster? monster = new();

    public sealed class BattleUnitStack
    {
        public string? unit_id;
        public int amount;
    }

    public sealed class Army
    {
        /// <summary>One stack for each kind; troops and traps together.</summary>
        public List<BattleUnitStack> army = [];

        /// <summary>0 leaves it to the infirmary.</summary>
        public int maxWounded;
    }

    public sealed class Hero
    {
        public string? hero_id, grade;
    }

    public sealed class Technology
    {
        public string? technology_id;
        public int technology_lvl;
    }

    public sealed class Building
    {
        public string? building_type;
        public int building_lvl;
    }

    public sealed class Wall
    {
        public int maxDamagedTraps, hp;
    }

    public sealed class DefenderResource
    {
        public string? resource_id;
        public int amount;
    }

    public class Attacker
    {
        public Army hostArmy = new();
        public List<Army> coalition = [];
        public List<Hero> heroes = [];
        public List<Technology> technology = [];
        public List<Building> buildings = [new() { building_type = "infirmary" }];
    }

    public sealed class Defender : Attacker
    {
        [JsonPropertyOrder(1)]
        public List<DefenderResource> inventory = [];
        [JsonPropertyOrder(1)]
        public Wall wall = new();

        public Defender() => buildings =
        [
            new() { building_type = "infirmary" },
            new() { building_type = "vault" },
            new() { building_type = "wall", building_lvl = 1 },
        ];
    }

    public sealed class Monster
    {
        public string? id = "monster_1";
        public int lvl = 1, hp = 1_000_000;
        public float damageBoost;

        /// <summary>Attacks of one march; 0 is one too.</summary>
        public int multiple;
    }
}
