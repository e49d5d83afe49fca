namespace Ostrevalde.Game.KingdomView;

/// <summary>The land as far as it can be seen. It is cut in pieces, those around the view in the background.</summary>
sealed class Landscape : Component
{
    /// <summary>How far outside of the view pieces are there already, and how far they are prepared, in metres.</summary>
    const float Ahead = 70, Before = 130;

    static readonly float halfDiagonal = LandShape.Side / MathF.Sqrt(2);

    readonly Dictionary<(int X, int Y), LandPiece> shown = [];
    readonly List<(int X, int Y)> left = [];
    readonly Stack<LandPiece> free = [];
    Dictionary<(int X, int Y), float> taken = [];

    public static (int X, int Y) PieceAt(Vector2 place) =>
        ((int)MathF.Floor(place.X / LandShape.Side), (int)MathF.Floor(place.Y / LandShape.Side));

    /// <param name="middle">Of the view, in metres on the map.</param>
    /// <param name="half">Of what is seen to the right, and away from the viewer.</param>
    /// <returns>Whether there is land ahead too, wherever the view goes next.</returns>
    public bool Show(Vector2 middle, Vector2 half)
    {
        LeaveBehind(middle, half);
        var reach = (int)((half.X + half.Y + 2 * Before) / LandShape.Side) + 1;
        var centre = PieceAt(middle);
        var isBusy = false;
        var isWhole = true;
        for (var x = centre.X - reach; x <= centre.X + reach; x++)
            for (var y = centre.Y - reach; y <= centre.Y + reach; y++)
            {
                var distance = Beyond((x, y), middle, half);
                if (distance == 0) Show((x, y));
                // One at a time: nobody sees them yet.
                else if (distance < Before && LandStore.Prepare((x, y)) && distance < Ahead && !isBusy)
                    isBusy = Show((x, y));
                isWhole &= distance >= Ahead || shown.ContainsKey((x, y));
            }
        return isWhole;
    }

    /// <summary>Trees and fields step aside for what stands on the map.</summary>
    /// <param name="things">The tiles, and the metres that each thing needs around it.</param>
    public void MakeRoom(Dictionary<(int X, int Y), float> things)
    {
        if (things.Count == taken.Count
            && things.All(thing => taken.TryGetValue(thing.Key, out var room) && room == thing.Value)) return;
        taken = things;
        foreach (var piece in shown.Values) piece.MakeRoom(taken);
    }

    /// <summary>Returns whether there was anything to do.</summary>
    bool Show((int X, int Y) place)
    {
        if (shown.ContainsKey(place)) return false;
        if (!free.TryPop(out var piece)) piece = Object.Place("Land").Add(new LandPiece());
        piece.Show(LandStore.Get(place), taken);
        shown[place] = piece;
        return true;
    }

    void LeaveBehind(Vector2 middle, Vector2 half)
    {
        foreach (var place in shown.Keys)
            if (Beyond(place, middle, half) > Ahead) left.Add(place);
        foreach (var place in left)
        {
            shown.Remove(place, out var piece);
            piece!.IsActive = false;
            free.Push(piece);
        }
        left.Clear();
    }

    /// <summary>In metres from the edge of the view; 0 for what is in it. Pieces are diamonds there.</summary>
    static float Beyond((int X, int Y) piece, Vector2 middle, Vector2 half)
    {
        var way = new Vector2(piece.X + 0.5f, piece.Y + 0.5f) * LandShape.Side - middle;
        var seen = Vector2.Abs(new Vector2(way.X - way.Y, way.X + way.Y) / MathF.Sqrt(2)) - half;
        return Math.Max(0, Math.Max(0, seen.X) + Math.Max(0, seen.Y) - halfDiagonal);
    }
}
