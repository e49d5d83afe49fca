namespace Ostrevalde.Game.Store;

/// <summary>A bundle on its card: a picture, all that is in it, and its price.</summary>
public class IAPEntry : View
{
    /// <summary>A card is wider where there is room, and narrower nowhere.</summary>
    const float LeastCardWidth = 280;

    Picture background;
    LocalizedLabel nameLabel, descriptionLabel, amountLabel;

    protected Component Timer { get; private set; }
    protected LocalizedLabel TimerLabel { get; private set; }
    protected Rows<RewardRow> Rewards { get; private set; }
    protected PriceButton BuyButton { get; private set; }
    protected IAPData CurrentIap { get; private set; } = new();

    protected override Component Build(Layout ui)
    {
        var card = ui.Paper(
        [
            ui.Layers(
            [
                background = ui.Backdrop(240, 96),
                Timer = ui.Plate([TimerLabel = ui.SmallStrong()]),
                .. Corner(ui),
            ]).Grow(),
            ui.Column(
            [
                nameLabel = ui.Heading(align: Align.Centre),
                descriptionLabel = ui.Small(align: Align.Centre),
                amountLabel = ui.Strong(align: Align.Centre),
            ], 0),
            Rewards = ui.GridRows<RewardRow>(Grid.Half),
            BuyButton = ui.Make(new PriceButton()),
        ], 12);
        card.Rect.OwnWidth = LeastCardWidth;
        return card;
    }

    /// <summary>What stands on the picture.</summary>
    protected virtual Component[] Corner(Layout ui) => [];

    public void Init(IAPData iap)
    {
        CurrentIap = iap;
        background.Sprite = ResourceHandler.Instance.GetSprite("background_iap_" + iap.id);
        nameLabel.Refresh("text_offers_" + iap.id);
        descriptionLabel.Refresh("desc_offers_" + iap.id);
        amountLabel.Refresh(iap.hardBonusReward > 0 ? "text_offers_amount_bonus" : "text_offers_amount",
            $"{iap.hardReward:N0}", $"{iap.hardBonusReward:N0}");
        // Where there is nothing but Moonstones, their number says it all.
        amountLabel.IsActive = iap.IsPurse;
        descriptionLabel.IsActive = !iap.IsPurse;
        Refresh();
    }

    protected virtual void Refresh()
    {
        Timer.IsActive = false;
        Rewards.Show(CurrentIap);
        BuyButton.Show(CurrentIap.id);
    }
}
