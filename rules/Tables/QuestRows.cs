namespace Ostrevalde.Rules.Tables;

/// <summary>One tier of a quest. The rows of one id are its tiers, in table order.</summary>
public record QuestData
{
    public string id = "";
    public int tier, order;
    public float reward_exp, reward_might, total_might, reward_food, reward_stone, reward_wood, reward_ore, reward_gold;
    public string[] reward_item_id = [];
}

public record BuildingQuestData : QuestData
{
    public string building_type = "";
    public int building_lvl;
}

public record ResearchQuestData : QuestData
{
    public string technology_id = "";
    public int technology_lvl;
}

public record MilitaryQuestData : QuestData
{
    public string military_id = "";
    public int military_amount, attack_victory, defense_victory, scout_amount;
}

public record GuildQuestData : QuestData
{
    public int monster_lvl, monster_amount;
    public bool guild_member;
    public int help_amount;
}

public record OtherQuestData : QuestData
{
    public int player_level, heroes_amount, heroes_rank;
    public string resource_id = "";
    public int resource_amount, quest_amount;
}

public record RecurringQuestData : QuestData
{
    public int points;
    public string requirement = "";
    public int amount;
}

public record PointRewardData
{
    public string id = "";
    public int points;
    public string[] prize_id = [];
    public int[] prize_amount = [];
}
