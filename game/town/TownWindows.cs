namespace Ostrevalde.Game.Town;

sealed class TownWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.TownMap, () => new TownMapPane());
        WindowTable.Add(Window.Type.ButtonGroupAction, () => new ButtonGroupAction());
        WindowTable.Add(Window.Type.ButtonGroupAccept, () => new ButtonGroupAccept());
        WindowTable.Add(Window.Type.OperationBusy, () => new OperationBusyWindow());
    }
}
