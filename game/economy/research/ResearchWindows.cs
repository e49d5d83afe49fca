namespace Ostrevalde.Game.Economy;

sealed class ResearchWindows : IWindowFile
{
    public void Add()
    {
        WindowTable.Add(Window.Type.TechnologyTree, () => new TechnologyTreeWindow());
        WindowTable.Add(Window.Type.TechnologyDetails, () => new TechnologyDetailsWindow());

        WindowTable.AddRow("technology_node", () => new TechnologyNode());
    }
}
