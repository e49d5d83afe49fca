namespace Ostrevalde.Rules.Tables;

public record ChapterPrizeData
{
    public int chapter;
    public int milestone1_stars;
    public string milestone1_item_id = "";
    public int milestone1_prize_amount;
    public int milestone2_stars;
    public string milestone2_item_id = "";
    public int milestone2_prize_amount;
    public int milestone3_stars;
    public string milestone3_item_id = "";
    public int milestone3_prize_amount;
}

/// <summary>A stage with its three waves; enemy and level stand at the same place of their lists.</summary>
public record StageData
{
    public int chapter, stage, stamina_cost;
    public string[] wave1_id = [];
    public int[] wave1_level = [];
    public string[] wave2_id = [];
    public int[] wave2_level = [];
    public string[] wave3_id = [];
    public int[] wave3_level = [];
}

public record StagePrizeData
{
    public int chapter, stage, gold, exp_player;
    public bool hero_unlocked;
    public string hero_souls_id = "";
    public string[] prize_id = [];
}

public record StageEnemyData
{
    public string id = "", sprite_id = "";
}
