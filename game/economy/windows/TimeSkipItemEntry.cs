namespace Ostrevalde.Game.Economy;

/// <summary>A speed-up in its window: named after the time it saves.</summary>
public sealed class TimeSkipItemEntry : ItemEntry
{
    Func<int> getTargetAmount = () => 0;

    static TimeSkipManager Skips => TimeSkipManager.Instance;

    bool IsPercentage => Skips.GetSkipType(id) == TimeSkipType.Percentage;

    public void Init(string itemId, Func<int> secondsToSkip, UseInfo info)
    {
        getTargetAmount = secondsToSkip;
        Init(itemId, info);
    }

    /// <summary>Several at once only where more than one is of use.</summary>
    public override void Refresh()
    {
        base.Refresh();
        useStackButton.IsActive &= !IsPercentage && getTargetAmount() > Skips.GetSkipSeconds(id);
    }

    protected override void RefreshLabels()
    {
        var saved = IsPercentage ? FormatHelper.FormatPercentage(Skips.GetSkipTimeMult(id))
            : FormatHelper.FormatTimeWordy(Skips.GetSkipSeconds(id));
        LocalizationHandler.SetSpeedupTitle(titleLabel, saved);
        descriptionLabel.Refresh(LocalizationHandler.GetItemNameId(id));
    }
}
