using HeroRules = Ostrevalde.Rules.Heroes;

namespace Ostrevalde.Game.Heroes;

public enum HeroStatus { Idle, OnExpedition, Stationed, Prison }

/// <summary>One of the player's heroes.</summary>
public sealed class Hero
{
    /// <summary>The kind of hero, of which a player has one at most. It also names the portrait and the model.</summary>
    public string id = "";

    /// <summary>Names this very hero. Marches, stations and saved selections hold it.</summary>
    public string instanceId = "";
    public string grade = "common";
    public int level = 1, rank = 1;

    /// <summary>Gathered since the last level.</summary>
    public int exp;

    /// <summary>False while he is only known, or on his way to the hall.</summary>
    public bool owned;
    public bool leader, stationed;
    public HeroStatus status;
    public DateTime? gradeOperationFinishTime, rankOperationFinishTime;

    /// <summary>For the six slots of the rank.</summary>
    public bool[] equippedGear = new bool[HeroRules.GearSlots];

    public void CopyFrom(Hero other)
    {
        id = other.id;
        instanceId = other.instanceId;
        grade = other.grade;
        level = other.level;
        rank = other.rank;
        exp = other.exp;
        owned = other.owned;
        leader = other.leader;
        stationed = other.stationed;
        status = other.status;
        gradeOperationFinishTime = other.gradeOperationFinishTime;
        rankOperationFinishTime = other.rankOperationFinishTime;
        equippedGear = other.equippedGear;
    }
}

public static class HeroHelper
{
    /// <summary>From 0 for common to 4 for legendary.</summary>
    public static int GetGradeIndex(string? grade) => Math.Max(Array.IndexOf(HeroRules.Grades, grade), 0);

    public static Rarity GetRarity(string? grade) => (Rarity)GetGradeIndex(grade);
}
