namespace Ostrevalde.Game.Economy;

sealed class EconomyWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.ItemPopup, () => new ItemPopupWindow());
        WindowTable.Add(Window.Type.PricedEdit, () => new PricedEditWindow());

        WindowTable.AddRow("simple_item_entry", () => new SimpleItemEntry());
    }
}
