using Ostrevalde.Server.Content;

namespace Ostrevalde.Server.Campaign;

/// <summary>What a won stage pays.</summary>
static class Spoils
{
    /// <summary>The first win brings every prize, later ones only the lucky ones.</summary>
    public static IEnumerable<ItemStackResponse> Of(Stage stage, bool isFirst, Random chance)
    {
        yield return new("gold", stage.Prize.gold);
        foreach (var prize in stage.Prize.prize_id)
            if (isFirst || chance.Next(100) < CampaignTables.PrizeChance) yield return new(prize, 1);
        if (stage.Prize.hero_unlocked && (isFirst || stage.IsHard))
            yield return new(stage.Prize.hero_souls_id,
                stage.IsHard ? CampaignTables.HardSouls : CampaignTables.NormalSouls);
    }

    /// <summary>The loot of several wins, each thing once.</summary>
    public static ItemStackResponse[] Together(IEnumerable<ItemStackResponse> loot) =>
        [.. loot.GroupBy(stack => stack.item_id,
            (id, stacks) => new ItemStackResponse(id, stacks.Sum(stack => stack.amount)))];
}
