namespace Ostrevalde.Game.Devtools;

sealed class DevtoolsWindows : IWindowFile
{
    public void Add() => WindowTable.Add(Window.Type.Debug, () => new DebugWindow());
}
