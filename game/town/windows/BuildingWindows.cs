namespace Ostrevalde.Game.Town;

sealed class BuildingWindows : IWindowFile
{
    public void Add() => WindowTable.Add(Window.Type.BuildingGeneric, () => new BuildingGenericWindow());
}
