using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;

namespace Ostrevalde.Game.Economy;

/// <summary>The console's page that shows what must be known before each technology, as the tables say it.</summary>
public sealed class ResearchTreeDebugSubWindow : DebugSubWindow
{
    const float ColumnWidth = 150;

    TechnologyTree? tree;
    string? category;

    public override string Name => "Research Tree";

    public override void OnGUI(IGui gui)
    {
        if (tree is null && !ContentHandler.Instance.LastRefreshResult) return;
        tree ??= new(ContentHandler.Instance.researchContent.technologies);
        using (gui.Row())
            foreach (var other in tree.Categories)
                if (gui.Choice(other, other == category)) category = other;
        gui.Space(50);
        using var scroll = gui.Scroll();
        foreach (var line in tree.Lines(category)) DrawLine(gui, tree, [.. line]);
    }

    static void DrawLine(IGui gui, TechnologyTree tree, TechnologyTree.Node[] nodes)
    {
        using var row = gui.Row();
        for (int column = 0, next = 0; next < nodes.Length; column++)
        {
            var node = nodes[next];
            var text = "";
            if (node.Column == column)
            {
                text = $"{string.Join(' ', tree.Offsets(node))}\n{node.Content.id} | {column}";
                next++;
            }
            gui.Box(text, width: ColumnWidth);
        }
    }
}

/// <summary>Gives each technology a line by its longest chain of requirements,
/// and a column near the leftmost of them.</summary>
/// <remarks>Requirements in other categories don't count.</remarks>
public sealed class TechnologyTree
{
    const int FarRight = 9;

    readonly Dictionary<string, Node> nodes = [];

    public sealed class Node(TechnologyContent content)
    {
        public TechnologyContent Content => content;
        public int Depth { get; internal set; } = -1;
        public int Column { get; internal set; } = -1;
    }

    public TechnologyTree(TechnologyContent[] technologies)
    {
        var lowest = technologies.Select(row => row.level).DefaultIfEmpty().Min();
        foreach (var row in technologies.Where(row => row.level == lowest)) nodes.TryAdd(row.id, new(row));
        foreach (var node in nodes.Values) FindDepth(node);
        foreach (var node in nodes.Values) FindColumn(node);
    }

    public IEnumerable<string> Categories => nodes.Values.Select(node => node.Content.category).Distinct();

    public IEnumerable<IEnumerable<Node>> Lines(string? category) => nodes.Values
        .Where(node => node.Content.category == category).OrderBy(node => node.Column)
        .GroupBy(node => node.Depth).OrderBy(line => line.Key);

    /// <summary>How far the requirements in the line above stand to the left or right.</summary>
    public IEnumerable<int> Offsets(Node node) =>
        Needed(node).Where(needed => needed.Depth == node.Depth - 1).Select(needed => needed.Column - node.Column).Order();

    IEnumerable<Node> Needed(Node node) => node.Content.techRequirements
        .Select(needed => nodes.GetValueOrDefault(needed.id)).OfType<Node>()
        .Where(needed => needed.Content.category == node.Content.category);

    int FindDepth(Node node)
    {
        if (node.Depth >= 0) return node.Depth;
        foreach (var needed in node.Content.techRequirements)
            if (!nodes.ContainsKey(needed.id)) Log.Error($"Missing {needed.id}");
        // Set first, so that a circle in the tables ends.
        node.Depth = 0;
        return node.Depth = Needed(node).Select(needed => FindDepth(needed) + 1).DefaultIfEmpty().Max();
    }

    static bool IsBeside(Node one, Node other) => one.Depth == other.Depth && one.Content.category == other.Content.category;

    int FindColumn(Node node)
    {
        if (node.Column >= 0) return node.Column;
        node.Column = 0;
        var start = Needed(node).Select(FindColumn).Append(FarRight).Min();
        var column = start == FarRight ? 0 : start;
        while (nodes.Values.Any(other => other != node && IsBeside(other, node) && other.Column == column)) column++;
        return node.Column = column;
    }
}
