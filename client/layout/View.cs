namespace Ostrevalde.Client;

/// <summary>A component that brings its own layout: a window, a tab, a row, a block of several parts.</summary>
public abstract class View : Component
{
    protected abstract Component Build(Layout ui);

    internal void BuildWith(Layout ui)
    {
        Build(ui).Object.Add(this);
        Object.Name = GetType().Name;
    }
}
