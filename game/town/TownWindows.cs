namespace Ostrevalde.Game.Town;

sealed class TownWindows : IWindowFile
{
    public void Add() => WindowTable.Add(Window.Type.TownMap, () => new TownMapPane());
}
