namespace Ostrevalde.Game.KingdomView;

sealed class KingdomViewWindows : IWindowFile
{
    public void Add() => WindowTable.Add(Window.Type.KingdomMap, () => new KingdomMapPane());
}
