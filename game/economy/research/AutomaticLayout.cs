namespace Ostrevalde.Game.Economy;

/// <summary>
/// Lays out a tree that nobody has drawn. Each technology stands as far to the right as its longest chain of requirements;
/// up and down, chains pull their parts together, and neighbours push each other apart until all have come to rest.
/// </summary>
public sealed class AutomaticLayout
{
    const int Pulls = 5000, Spreads = 1000, Alignments = 500, Widest = 99;

    sealed class Node(string id, int depth, float y)
    {
        public readonly List<Node> Previous = [], Next = [];
        public Node[] Neighbours = [];
        public float Y = y, Move;
        public string Id => id;
        public int Depth => depth;
    }

    /// <summary>What moves together with a node, and what it hangs on.</summary>
    sealed record Branch(List<Node> Movable, List<Node> Immovable);

    readonly Dictionary<string, TechnologyContent> technologies;
    readonly Dictionary<string, int> depths = [], lanes = [];
    readonly HashSet<(int Depth, int Lane)> taken = [];
    readonly Node[] nodes;
    readonly Random chance = new(0);

    /// <param name="category">Its technologies at their first level.</param>
    public AutomaticLayout(TechnologyContent[] category)
    {
        technologies = category.ToDictionary(technology => technology.id);
        foreach (var id in technologies.Keys) FindDepth(id);
        foreach (var id in technologies.Keys) FindLane(id);
        nodes = [.. technologies.Keys.Select(id => new Node(id, depths[id], lanes[id])).OrderBy(node => node.Depth)
            .ThenBy(node => node.Y)];
        Connect();
    }

    public TechnologyLayout Create(string category)
    {
        var branches = Array.ConvertAll(nodes, GrowBranch);
        for (var pass = 0; pass < Pulls; pass++) Pull(branches);
        for (var pass = 0; pass < Spreads; pass++) Spread();
        for (var pass = 0; pass < Alignments; pass++) Align();
        var top = nodes.Min(node => Halves(node.Y));
        return new(category,
            [.. nodes.Select(node => new TechnologyLayout.Node(node.Id, node.Depth, Halves(node.Y) - top))]);
    }

    IEnumerable<string> Needed(string id) =>
        technologies[id].techRequirements.Select(needed => needed.id).Where(technologies.ContainsKey);

    int FindDepth(string id)
    {
        if (depths.TryGetValue(id, out var known)) return known;
        // Whoever needs himself in the end begins at the left.
        depths[id] = 0;
        return depths[id] = Needed(id).Select(needed => 1 + FindDepth(needed)).DefaultIfEmpty().Max();
    }

    int FindLane(string id)
    {
        if (lanes.TryGetValue(id, out var known)) return known;
        lanes[id] = Widest;
        var lane = Needed(id).Select(FindLane).Append(Widest).Min() % Widest;
        while (!taken.Add((depths[id], lane))) lane++;
        return lanes[id] = lane;
    }

    void Connect()
    {
        foreach (var node in nodes)
        {
            node.Neighbours = Array.FindAll(nodes, other => other.Depth == node.Depth && other != node);
            foreach (var previous in nodes.Where(other => other.Depth == node.Depth - 1
                && Needed(node.Id).Contains(other.Id)))
            {
                node.Previous.Add(previous);
                previous.Next.Add(node);
            }
        }
        // What hangs on nothing hangs on the middle.
        Node root = new("", -1, 0), leaf = new("", -1, 0);
        foreach (var node in nodes.Where(node => node.Previous.Count == 0)) node.Previous.Add(root);
        foreach (var node in nodes.Where(node => node.Next.Count == 0)) node.Next.Add(leaf);
    }

    static Branch GrowBranch(Node node)
    {
        var branch = new Branch([node], []);
        HashSet<Node> visited = [node];
        for (List<Node> frontier = [.. node.Next]; frontier.Count > 0; frontier = [
            .. frontier.SelectMany(next => next.Next).Distinct()])
        {
            if (!frontier.TrueForAll(next => next.Previous.TrueForAll(visited.Contains)))
            {
                branch.Immovable.AddRange(frontier);
                break;
            }
            branch.Movable.AddRange(frontier);
            visited.UnionWith(frontier);
        }
        branch.Immovable.AddRange(node.Previous);
        return branch;
    }

    void Pull(Branch[] branches)
    {
        foreach (var (movable, immovable) in branches)
        {
            var average = (100 * movable.Sum(node => node.Y) + immovable.Sum(node => node.Y)) / (100 * movable.Count
                + immovable.Count);
            foreach (var node in movable) node.Move += (average - node.Y) * 0.01f;
        }
        foreach (var node in nodes)
            foreach (var other in node.Neighbours) Untangle(node, other);
        Settle();
    }

    static void Untangle(Node a, Node b)
    {
        var closeness = 1 - Math.Abs(b.Y - a.Y) / 2;
        if (closeness <= 0.01f) return;
        if (closeness > 0.95f) Push(a, b, -0.2f * Sign(b.Y - a.Y));
        else if (Sign(a.Move) == Sign(b.Move))
            Push(a, b, (Sign(b.Move) * b.Y > Sign(a.Move) * a.Y ? 0.02f : -0.02f) * Sign(b.Move) * closeness);
        else if (closeness > 0.9f) Push(a, b, a.Y - b.Y);
    }

    static void Push(Node a, Node b, float way)
    {
        a.Move -= way;
        b.Move += way;
    }

    void Spread()
    {
        foreach (var node in nodes)
        {
            var way = chance.NextDouble() < 0.5 ? -1 : 1;
            var last = -100f * way;
            var shift = 0f;
            foreach (var next in node.Neighbours.Prepend(node).OrderBy(next => next.Y * way))
            {
                if (Math.Abs(next.Y - last) < 1) shift += 0.01f * way;
                next.Move += shift;
                last = next.Y;
            }
        }
        Settle();
    }

    void Align()
    {
        foreach (var node in nodes)
        {
            Node[] column = [node, .. node.Neighbours];
            float Misfit(float shift) => column.Sum(next => MathF.Pow(next.Y + shift - Halves(next.Y + shift), 2));
            var step = Misfit(0.001f) > Misfit(0) ? -0.001f : 0.001f;
            foreach (var next in column) next.Y += step;
        }
    }

    void Settle()
    {
        foreach (var node in nodes)
        {
            node.Y += node.Move;
            node.Move = 0;
        }
    }

    static float Halves(float value) => MathF.Round(2 * value) / 2;
    static int Sign(float value) => value < 0 ? -1 : 1;
}
