using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Quests;

/// <summary>A prize at its place on the bar of points.</summary>
public sealed class QuestPointRewardEntry : View
{
    QuestPointReward reward;
    Panel slot;
    Picture picture, check;
    Component plate;
    LocalizedLabel points;
    Badge readySign;
    PrizeInfoBox info;

    protected override Component Build(Layout ui)
    {
        slot = ui.Slot(
        [
            picture = ui.Icon(size: 48),
            check = ui.Icon("check", 40, Tone.Good),
            plate = ui.Plate([points = ui.SmallStrong()]),
        ]);
        readySign = ui.Badge(slot);
        return ui.Pressable([slot, info = ui.Make(new PrizeInfoBox())], ActionPress);
    }

    /// <param name="place">From 0 at the bar's beginning to 1 at its end.</param>
    public void Show(QuestPointReward shown, float place)
    {
        reward = shown;
        Rect.Pin = Pin.On(place, 0.5f);
        points.RefreshExplicit($"{reward.ReqCount}");
        picture.Sprite = CommonResources.GetItemPicture(reward.content.reward.FirstOrDefault()?.id);
        picture.IsGrey = !reward.IsClaimable;
        slot.Piece = reward.IsClaimable ? Kit.Slot(Rarity.Legendary) : Kit.SlotEmpty;
        slot.Object.Ground = reward.IsClaimable ? Ground.Stone : Ground.Paper;
        check.IsActive = reward.IsClaimed;
        readySign.Show(reward.IsClaimable ? 1 : 0);
        var isReached = reward.CurrCount >= reward.ReqCount;
        plate.Object.Get<Panel>()!.Piece = isReached ? Kit.Plate : Kit.PlateNight;
        plate.Object.Ground = isReached ? Ground.Gold : Ground.Night;
    }

    void ActionPress()
    {
        if (reward.IsClaimable) QuestManager.Instance.ClaimPointReward(reward.Id);
        else if (!info.IsShowing) info.Show(reward);
    }
}

/// <summary>What a prize consists of.</summary>
public sealed class PrizeInfoBox : InfoBox
{
    Rows<RewardAmount> items;

    protected override Component Build(Layout ui) =>
        ui.Tooltip([items = ui.RowOf<RewardAmount>()]).Pinned(new(0.5f, 0, 0.12f, 1, 0, 8));

    public void Show(QuestPointReward reward)
    {
        items.Show(reward.content.reward, item => item.id,
            (row, item) => row.Show(CommonResources.GetItemPicture(item.id), item.quantity, reward.IsClaimed));
        Show();
    }
}
