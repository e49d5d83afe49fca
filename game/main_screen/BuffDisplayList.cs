using Ostrevalde.Game.Economy;

namespace Ostrevalde.Game.Main;

/// <summary>What strengthens the player now, and for how long.</summary>
public sealed class BuffDisplayList : View
{
    Rows<BuffDisplay> buffs;

    protected override Component Build(Layout ui) => buffs = ui.RowOf<BuffDisplay>();

    protected override void OnEnabled()
    {
        Follow(BuffManager.BuffsChangedEvent, Refresh);
        if (BuffManager.HasInstance) Refresh();
    }

    void Refresh() => Show(BuffManager.Instance.GetActiveBuffs());
    public void Show(IEnumerable<Buff> active) => buffs.Show(active, buff => buff.id, (row, buff) => row.Init(buff));
}

/// <summary>A buff with a ring that runs down.</summary>
public sealed class BuffDisplay : View, IStepped
{
    Buff? currentBuff;
    int shownSeconds = -1;
    Picture icon, circle;
    LocalizedLabel time;

    protected override Component Build(Layout ui) => ui.FloatButton(
    [
        ui.Layers([circle = ui.Icon(Signs.Ring, 32, Tone.Good), icon = ui.Icon(size: 20)]),
        time = ui.SmallValue(),
    ], new(4, 4, 8, 4), ActionPressed, gap: 4);

    protected override void OnAdded() => time.LeastSize = 10;

    public void Init(Buff buff)
    {
        currentBuff = buff;
        shownSeconds = -1;
        icon.Sprite = ResourceHandler.Instance.GetBuffIcon(buff.id);
        Step();
    }

    public void Step()
    {
        if (currentBuff is null) return;
        var seconds = DateTimeUtils.GetSecondsBetweenDates(GameTime.UtcNow, currentBuff.endTime, minValue: 0);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        circle.Turn = 1 - DateTimeUtils.InverseLerp(currentBuff.startTime, currentBuff.endTime, GameTime.UtcNow);
        time.RefreshExplicit(FormatHelper.FormatTimeMinimal(seconds));
    }

    void ActionPressed()
    {
        if (currentBuff?.id != BuffId.StarterRelocator) return;
        var relocator = new InventoryWindow.Data(InventoryWindow.Category.Backpack, ItemCategory.Special,
            GameConstants.ItemRelocatorStarterId);
        WindowController.Instance.Open(null, Window.Type.Inventory, data: relocator);
    }
}
