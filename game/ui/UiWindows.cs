namespace Ostrevalde.Game.Ui;

sealed class UiWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.GenericPopup, () => new GenericPopupWindow());

        WindowTable.AddRow("stat", () => new Stat());
        WindowTable.AddRow("need", () => new Need());
        WindowTable.AddRow("item", () => new Item());
        WindowTable.AddRow("item_row", () => new ItemRow());
    }
}
