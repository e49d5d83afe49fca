namespace Ostrevalde.Game.Economy;

sealed class ItemWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.QuantityPicker, () => new QuantityPickerWindow());
        WindowTable.Add(Window.Type.TimeSkip, () => new TimeSkipWindow());
        WindowTable.Add(Window.Type.TimeSkipSummary, () => new TimeSkipSummaryWindow());

        WindowTable.AddRow("item_entry", () => new ItemEntry());
        WindowTable.AddRow("time_skip_item_entry", () => new TimeSkipItemEntry());
    }
}
