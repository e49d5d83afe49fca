namespace Ostrevalde.Game.KingdomView;

/// <summary>Keeps pieces of land for whoever comes back, and makes others ready in the background.</summary>
static class LandStore
{
    const int MostShapes = 150;

    static readonly Dictionary<(int X, int Y), Task<LandShape>> shapes = [];
    static readonly Queue<(int X, int Y)> byAge = [];

    /// <summary>What is seen must be there: nobody waits for the background.</summary>
    public static LandShape Get((int X, int Y) piece)
    {
        if (shapes.TryGetValue(piece, out var known) && known.IsCompletedSuccessfully) return known.Result;
        var shape = LandShape.Of(piece);
        Keep(piece, Task.FromResult(shape));
        return shape;
    }

    /// <summary>Begins to make a piece ready. Returns whether it is.</summary>
    public static bool Prepare((int X, int Y) piece)
    {
        if (!shapes.ContainsKey(piece)) Begin(piece);
        return shapes[piece].IsCompletedSuccessfully;
    }

    /// <summary>As much as the player sees first when he goes out there.</summary>
    public static void PrepareAround(Vector2 place)
    {
        var (column, row) = Landscape.PieceAt(place);
        for (var x = column - 2; x <= column + 2; x++)
            for (var y = row - 2; y <= row + 2; y++) Prepare((x, y));
    }

    static void Begin((int X, int Y) piece) => Keep(piece, Task.Run(() => LandShape.Of(piece)));

    static void Keep((int X, int Y) piece, Task<LandShape> shape)
    {
        if (!shapes.ContainsKey(piece)) byAge.Enqueue(piece);
        shapes[piece] = shape;
        if (shapes.Count > MostShapes) shapes.Remove(byAge.Dequeue());
    }
}
