namespace Ostrevalde.Game.HeroBattle;

/// <summary>A hero in a battle: where he stands, what he can do and what sits on him.</summary>
public sealed partial class Actor
{
    /// <summary>What an actor deals and endures of one type of damage; chances and bonuses in percent.</summary>
    public sealed class Prowess
    {
        public readonly DecoratedValue attack = new(), defense = new(), criticalChance = new(), criticalDamage = new();
    }

    public readonly DecoratedValue health = new(), maxHealth = new(), healthRecovery = new(), lifeLeech = new();

    /// <summary>Ultimate points: those at hand, the price of an ultimate skill, and what brings new ones.</summary>
    public readonly DecoratedValue up = new(), maxUp = new(), upRecharge = new(),
        upPerHit = new(), upForDamage = new(), upPerKill = new();
    public readonly Prowess physical = new(), magical = new();
    public readonly DecoratedValue speedAttack = new(), speedMovement = new(),
        dodge = new(), reflex = new(), healingEnergy = new(), accuracy = new();
    public readonly DecoratedValue strength = new(), dexterity = new(), intelligence = new();

    public readonly Battlefield battlefield;

    /// <summary>Nobody else in the battle has it.</summary>
    public readonly string name;

    /// <summary>Who has the same one is an ally.</summary>
    public readonly string side;

    /// <summary>Whose figure he has. The battle never asks.</summary>
    public string hero = "hero_placeholder";
    public double lvl, positionX, positionY;
    public int order;
    public bool isAlive = true;

    /// <summary>The last one that can be used is used, so the attack stands first.</summary>
    public readonly List<Skill> skills;
    public readonly List<Passive> passives = [];
    public readonly Attack attack;
    public readonly StatusKeeper statusKeeper;

    /// <summary>What a blow passes on its way.</summary>
    public readonly Decorators<Damage> damageRules = new();

    public Actor(Battlefield battlefield, string name, string side)
    {
        this.battlefield = battlefield;
        this.name = name;
        this.side = side;
        statusKeeper = new(this);
        attack = new(this);
        skills = [attack];
        CombatRules.AttachTo(this);
    }

    public Prowess this[DamageType type] => type == DamageType.Physical ? physical : magical;

    public double DistanceSquared(Actor other) =>
        (positionX - other.positionX) * (positionX - other.positionX)
            + (positionY - other.positionY) * (positionY - other.positionY);

    public override string ToString() => name;
}
