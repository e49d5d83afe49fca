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

    protected override void OnEnabled() => InvokeRepeating(TimePasses, 1, 1);
    protected override void OnDisabled() => CancelInvoke(TimePasses);

    public override void Refresh()
    {
        base.Refresh();
        TimePasses();
    }

    /// <summary>Several at once only as long as more than one is of use.</summary>
    void TimePasses() => useStackButton.IsActive &= !IsPercentage && getTargetAmount() > Skips.GetSkipSeconds(id);

    protected override void RefreshLabels()
    {
        var saved = IsPercentage ? FormatHelper.FormatPercentage(Skips.GetSkipTimeMult(id))
            : FormatHelper.FormatTimeWordy(Skips.GetSkipSeconds(id));
        LocalizationHandler.SetSpeedupTitle(titleLabel, saved);
        descriptionLabel.Refresh(LocalizationHandler.GetItemNameId(id));
    }
}
