/*
 * Fills public fields with game rules and small lists, one table at a time, when PrepareContent
 * runs. Each table goes through the inherited Load, which hands over the rows, catches what a bad
 * row throws and records the table as failed, so one broken table doesn't stop the next. Until a
 * table has loaded, its fields hold the values they are declared with: numbers for the rules,
 * empty arrays for the lists. The buff tables are the only ones that depend on each other: the
 * first creates the buffs, the second fills in their effects.
 */
using System.Text.Json;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Rules.Tables;

namespace Ostrevalde.Game.Content;

/// <summary>The rules and small tables that belong to no single domain.</summary>
public sealed class OtherContentHandler : ContentPartHandler
{
    /// <summary>
    /// These names go to the content handler to fetch the text, and the same names end up in the
    /// list of failed tables.
    /// </summary>
    public const string KingdomRulesTableName = "kingdom_rules", TimeRulesTableName = "time_control",
        RelocatorTableName = "relocators",
        RaceTableName = "starting_heroes", EnergyTableName = "energy", ExtraHuntInfoTableName = "monster_hunt",
        BuffOverallTableName = "buffs_overall", BuffEffectTableName = "buffs_numeric_effects",
        PlayerLevelTableName = "player_lvl",
        RaterTableName = "rater_rewards";

    /// <summary>Percent of the cost that comes back when somebody cancels.</summary>
    public int unitOperationCancelCostReturnPercent = 50, buildingCancelResourceCostReturnPercent = 25,
        buildingCancelItemCostReturnPercent = 50,
        researchCancelResourceCostReturnPercent = 50, researchCancelItemCostReturnPercent = 50;

    /// <summary>
    /// Comes from the time table, unlike the three fields after it, which the kingdom rules set.
    /// </summary>
    public int secondsToStartWallRepair = 1800;
    public float maxExpeditionDistance = 400;
    public int personalBookmarkMax = 50;
    public int linkAccountHardReward = 200;

    public RelocatorContent[] relocators = [];
    public RaceContent[] races = [];

    /// <summary>
    /// Without a default, so these stay 0 until the energy table has loaded.
    /// </summary>
    public int huntMaxEnergy, campaignMaxStamina, campaignHardEntries;

    /// <summary>Seconds for one point.</summary>
    public float huntEnergyRegenSeconds, campaignStaminaRegenSeconds;

    public HuntLevelContent[] huntLevelInfos = [];
    public BuffContent[] buffs = [];
    public PlayerLevelData[] playerLevels = [];
    public ItemStack[] raterRewards = [];

    public override void PrepareContent()
    {
        // Taking the first row needs no check, because Load refuses an empty table before this
        // runs. Later rows are ignored.
        Load<JsonElement>(KingdomRulesTableName, rows => SetKingdomRules(rows[0]));
        Load<JsonElement>(TimeRulesTableName, rows =>
            secondsToStartWallRepair = Read(rows[0], "time_to_repair_wall", secondsToStartWallRepair,
                value => value.GetInt32()));
        // The new array is built in full before it is assigned, so a row that throws leaves the
        // earlier list whole.
        Load<RelocatorData>(RelocatorTableName,
            rows => relocators = [.. rows.Select(row => new RelocatorContent(row.item_id, row.name,
                row.change_kingdom, row.relocator_kingdom, row.relocator_random_kingdom, row.usable_days, row.max_lvl))]);
        Load<RaceData>(RaceTableName, rows => races = [.. rows.Select(row => new RaceContent(row.race_id, row.hero_id))]);
        Load<EnergyData>(EnergyTableName, rows => SetEnergy(rows[0]));
        Load<ExtraHuntInfoData>(ExtraHuntInfoTableName, rows => huntLevelInfos =
            [.. rows.Select(row => new HuntLevelContent(row.monster_lvl, row.army_size, row.army_speed))]);
        // The last buff has no item: it shows how long a new player may still move for free.
        Load<BuffOverallData>(BuffOverallTableName,
            rows => buffs = [.. rows.Select(CreateBuff), new() { id = BuffId.StarterRelocator }]);
        // Must come after the buffs are created, since it changes the effects inside them and adds
        // no buffs itself.
        Load<BuffEffectData>(BuffEffectTableName, SetBuffEffects);
        Load<PlayerLevelData>(PlayerLevelTableName, rows => playerLevels = rows);
        Load<RaterData>(RaterTableName,
            rows => raterRewards = [.. rows.Select(row => new ItemStack(row.item_id, row.amount))]);
    }

    // All columns are read before the first value changes, because one that is wrong fails the whole table.
    void SetKingdomRules(JsonElement row) =>
        (buildingCancelResourceCostReturnPercent, buildingCancelItemCostReturnPercent, unitOperationCancelCostReturnPercent,
            researchCancelResourceCostReturnPercent, researchCancelItemCostReturnPercent,
            maxExpeditionDistance, personalBookmarkMax, linkAccountHardReward) = (
            Read(row, "resources_cancel_return", buildingCancelResourceCostReturnPercent, value => value.GetInt32()),
            Read(row, "premium_items_cancel_return", buildingCancelItemCostReturnPercent, value => value.GetInt32()),
            Read(row, "units_resources_cancel_return", unitOperationCancelCostReturnPercent, value => value.GetInt32()),
            Read(row, "rsrch_resources_cancel_return", researchCancelResourceCostReturnPercent, value => value.GetInt32()),
            Read(row, "rsrch_premium_items_cancel_return", researchCancelItemCostReturnPercent, value => value.GetInt32()),
            Read(row, "map_army_distance", maxExpeditionDistance, value => value.GetSingle()),
            Read(row, "player_bookmark_limit", personalBookmarkMax, value => (int)value.GetDouble()),
            Read(row, "acc_link_hard", linkAccountHardReward, value => (int)value.GetDouble()));

    /// <summary>A column that is missing leaves the value as it is.</summary>
    static T Read<T>(JsonElement row, string column, T present, Func<JsonElement, T> read) =>
        row.TryGetProperty(column, out var value) ? read(value) : present;

    void SetEnergy(EnergyData row)
    {
        huntMaxEnergy = row.energy;
        campaignMaxStamina = row.stamina;
        campaignHardEntries = row.campaign_hard;
        // A regeneration of zero or less becomes 1, so a loaded value is always above zero: 0
        // gives 1, while 300 stays 300.
        huntEnergyRegenSeconds = row.energy_regeneration > 0 ? row.energy_regeneration : 1;
        campaignStaminaRegenSeconds = row.stamina_regeneration > 0 ? row.stamina_regeneration : 1;
    }

    /// <summary>
    /// An effect gets just its id here; its value follows from the effects table in SetBuffEffects.
    /// </summary>
    static BuffContent CreateBuff(BuffOverallData row) => new()
    {
        id = row.buff_id,
        buffGroup = row.buff_group,
        effects = [.. row.buff_effects.Select(effect => new BuffContent.BuffEffect { id = effect })],
    };

    void SetBuffEffects(BuffEffectData[] rows)
    {
        // The effect's id is first a key into the rows. Where several rows have that key, the
        // first one counts.
        foreach (var effect in buffs.SelectMany(buff => buff.effects))
            if (Array.Find(rows, row => row.effect_id == effect.id) is { } row)
            {
                // Replaces the key with the base effect, so two effects with different keys can
                // end with the same id and differ in value. An effect without a row keeps its id
                // and gets the value 1.
                effect.id = row.buff_base_effect;
                effect.value = row.numeric_value;
            }
            else effect.value = 1;
    }
}
