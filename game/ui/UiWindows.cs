namespace Ostrevalde.Game.Ui;

sealed class UiWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.GenericPopup, () => new GenericPopupWindow());
        WindowTable.Add(Window.Type.GenericResponseError, () => new GenericResponseErrorWindow());
        WindowTable.Add(Window.Type.PopupInputLineSingle, () => new InputLineWindow(hasLines: false));
        WindowTable.Add(Window.Type.PopupInputLineMulti, () => new InputLineWindow(hasLines: true));

        WindowTable.AddRow("stat", () => new Stat());
        WindowTable.AddRow("need", () => new Need());
        WindowTable.AddRow("item", () => new Item());
        WindowTable.AddRow("item_row", () => new ItemRow());
        WindowTable.AddRow("unit_row", () => new UnitRow());
        WindowTable.AddRow("chat_line", () => new ChatLine());
        WindowTable.AddRow("hero_face", () => new HeroFace());

        WindowTable.AddRow("buff_display", () => new BuffDisplay());
        WindowTable.AddRow("resource_display", () => new ResourceDisplay());
        WindowTable.AddRow("mini_chat_entry", () => new MiniChatEntry());
    }
}
