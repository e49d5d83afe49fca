namespace Ostrevalde.Game.Store;

/// <summary>What a monthly card gives each day.</summary>
public sealed class MonthlyDetailsWindow : Window
{
    Rows<RewardRow> rewards;

    public sealed record Data(IAPData iap) : IData;

    protected override Frame Build(Layout ui) => ui.Frame(FrameSize.Popup, "text_monthly_each_day",
    [
        ui.Paper([rewards = ui.Rows<RewardRow>(Grid.Half)]),
    ]);

    public override void SetData(IData? data) => rewards.Show(((Data)data!).iap);
}
