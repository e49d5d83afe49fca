using Ostrevalde.Game.Economy;
using Ostrevalde.Rules;

namespace Ostrevalde.Game.Quests;

/// <summary>A step to take, how far it is done, and what it brings.</summary>
public sealed class MainQuestEntry : View
{
    Quest quest;
    Picture picture;
    LocalizedLabel description;
    ProgressBar progress;
    ActionButton claimButton;
    Rows<RewardAmount> rewards;

    protected override Component Build(Layout ui) => ui.Card([ui.Column(
    [
        ui.Row(
        [
            picture = ui.Icon(size: 48),
            ui.Column(
            [
                description = ui.Strong(),
                progress = ui.Meter(),
                claimButton = ui.Button(Green, "text_button_claim", ActionClaim),
            ], gap: 4).Grow(),
        ]),
        rewards = ui.GridRows<RewardAmount>(Grid.Half),
    ], gap: 4).Grow()]);

    public void Show(Quest shown)
    {
        quest = shown;
        picture.Sprite = QuestPictures.Of(quest.content);
        description.RefreshExplicit(quest.Describe());
        progress.Show(quest);
        progress.IsActive = !quest.IsClaimable;
        claimButton.IsActive = quest.IsClaimable;
        rewards.Show(RewardsOf(quest.Tier), reward => reward.Id,
            (row, reward) => row.Show(reward.Picture, reward.Amount));
    }

    static IEnumerable<(string Id, Sprite? Picture, long Amount)> RewardsOf(QuestContent.Tier tier)
    {
        if (tier.exp > 0) yield return ("exp", ResourceHandler.Instance.GetSprite("icon_xp"), tier.exp);
        if (tier.might > 0) yield return ("might", ResourceHandler.Instance.GetSprite("icon_might"), tier.might);
        foreach (var item in ItemHelper.Merge(tier.rewards))
            yield return (item.id, CommonResources.GetItemPicture(item.id), item.quantity);
    }

    void ActionClaim() => QuestManager.Instance.ClaimQuestReward(quest.Id);
}
