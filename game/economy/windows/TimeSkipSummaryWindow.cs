namespace Ostrevalde.Game.Economy;

/// <summary>The speed-ups that were picked automatically, before they are gone.</summary>
public sealed partial class TimeSkipSummaryWindow : Window
{
    public sealed record Data(ItemStack[] items, Action confirmAction) : IData;

    Data currentData = new([], () => { });

    public override void SetData(IData? data)
    {
        currentData = (Data)data!;
        items.Show(currentData.items, item => item.id, (row, item) => row.Show(item));
        var seconds = currentData.items.Sum(item => item.quantity * TimeSkipManager.Instance.GetSkipSeconds(item.id));
        totalSkipLabel.Refresh("text_use_time_stack_total", FormatHelper.FormatTimeFull(MathfHelper.ClampToInt(seconds)));
    }

    void ActionConfirm()
    {
        if (Windows.IsBusy) return;
        ButtonClose();
        currentData.confirmAction();
    }
}
