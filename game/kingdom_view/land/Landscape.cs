namespace Ostrevalde.Game.KingdomView;

/// <summary>The land as far as it can be seen. It is cut in pieces, each when it first comes near.</summary>
sealed class Landscape : Component
{
    /// <summary>How far outside of the view pieces are made beforehand, and how far they are kept, in metres.</summary>
    const float Before = 40, After = 150;
    static readonly float halfDiagonal = SoftGround.Side / MathF.Sqrt(2);

    readonly SoftGround ground = new();
    readonly Dictionary<(int X, int Y), LandPiece> pieces = [];
    readonly List<LandPiece> left = [];
    readonly Stack<LandPiece> free = [];
    Dictionary<(int X, int Y), float> taken = [];

    public static (int X, int Y) PieceAt(Vector2 place) => ((int)MathF.Floor(place.X / SoftGround.Side), (int)MathF.Floor(place.Y / SoftGround.Side));

    /// <param name="middle">Of the view, in metres on the map.</param>
    /// <param name="half">Of what is seen to the right, and away from the viewer.</param>
    public void Show(Vector2 middle, Vector2 half)
    {
        LeaveBehind(middle, half);
        var reach = (int)((half.X + half.Y + 2 * Before) / SoftGround.Side) + 1;
        var (centre, hasPrepared) = (PieceAt(middle), false);
        for (var x = centre.X - reach; x <= centre.X + reach; x++)
            for (var y = centre.Y - reach; y <= centre.Y + reach; y++)
            {
                var distance = Beyond((x, y), middle, half);
                // What is seen must be there; of the rest, one piece in a frame is enough.
                if (distance > Before || distance > 0 && hasPrepared || pieces.ContainsKey((x, y))) continue;
                Add((x, y));
                hasPrepared = true;
            }
    }

    /// <summary>Trees and fields step aside for what stands on the map.</summary>
    /// <param name="things">The tiles, and the metres that each thing needs around it.</param>
    public void MakeRoom(Dictionary<(int X, int Y), float> things)
    {
        if (things.Count == taken.Count && things.All(thing => taken.TryGetValue(thing.Key, out var room) && room == thing.Value)) return;
        taken = things;
        foreach (var piece in pieces.Values) piece.MakeRoom(taken);
    }

    void Add((int X, int Y) place)
    {
        if (!free.TryPop(out var piece)) piece = Object.Place("Land").Add(new LandPiece());
        piece.Show(place, ground);
        piece.MakeRoom(taken);
        pieces[place] = piece;
    }

    void LeaveBehind(Vector2 middle, Vector2 half)
    {
        foreach (var piece in pieces.Values)
            if (Beyond(piece.Place, middle, half) > After) left.Add(piece);
        foreach (var piece in left)
        {
            pieces.Remove(piece.Place);
            free.Push(piece);
        }
        left.Clear();
    }

    /// <summary>In metres from the edge of the view; 0 for what is in it. Pieces are diamonds there.</summary>
    static float Beyond((int X, int Y) piece, Vector2 middle, Vector2 half)
    {
        var way = new Vector2(piece.X + 0.5f, piece.Y + 0.5f) * SoftGround.Side - middle;
        var seen = Vector2.Abs(new Vector2(way.X - way.Y, way.X + way.Y) / MathF.Sqrt(2)) - half;
        return Math.Max(0, Math.Max(0, seen.X) + Math.Max(0, seen.Y) - halfDiagonal);
    }
}
