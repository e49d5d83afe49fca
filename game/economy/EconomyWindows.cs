namespace Ostrevalde.Game.Economy;

sealed class EconomyWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.ItemPopup, () => new ItemPopupWindow());

        WindowTable.AddRow("simple_item_entry", () => new SimpleItemEntry());
    }
}
