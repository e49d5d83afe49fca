namespace Ostrevalde.Game.Map;

/// <summary>Cuts the ground where one kind of land ends and the next one begins, so that
/// borders bend softly and never follow the tiles.</summary>
/// <param name="peakAt">How high the corners of the facets lie, in metres. Without it the land is level.</param>
sealed class SoftGround(Func<Vector2, Lie> lieAt, Func<Vector2, float>? peakAt = null)
{
    /// <summary>The sides of a facet and of the smallest piece, in metres.</summary>
    const float Facet = 10, Piece = 2;
    const int Pieces = (int)(Facet / Piece), MostCorners = 16, FirstSoftKind = 6;
    const float Bed = -1.3f;

    static readonly SKColor bank = Dye.Soil.Mix(Dye.Sand, 0.3f);

    /// <summary>The first kind whose measure is below 0 colours a place; each
    /// facet is up to so much lighter or darker.</summary>
    static readonly (SKColor Colour, float Uneven)[] kinds =
    [
        (Dye.Water, 0.004f),
        (Dye.Water.Mix(Dye.Snow, 0.22f), 0),
        (Dye.Snow.Shade(-0.1f), 0.05f),
        (Dye.Crypt.Mix(Dye.Granite, 0.55f), 0.1f),
        (Dye.Sand, 0),
        (Dye.Path, 0),
        (Dye.GrassDark.Shade(-0.06f), 0.015f),
        (Dye.Sand.Mix(Dye.GrassDark, 0.5f), 0.015f),
        (Dye.Grass.Mix(Dye.Sand, 0.22f), 0.01f),
        (Dye.GrassDark, 0.01f),
        (Dye.Grass, 0.01f),
    ];

    Lie[,] lies = new Lie[0, 0];
    float[,] heights = new float[0, 0];
    readonly List<Vertex> vertices = [];
    readonly List<uint> indices = [];

    static float Measure(int kind, in Lie lie) => kind switch
    {
        0 => lie.Shore + 1.8f,
        1 => lie.Shore,
        2 => 14 - lie.Height,
        3 => 0.7f - lie.Height,
        4 => lie.Shore - 1.5f,
        5 => lie.Road,
        6 => 0.5f - lie.Wood,
        7 => 0.66f - lie.Dry,
        8 => 0.56f - lie.Dry,
        9 => lie.Dry - 0.4f,
        _ => -1,
    };

    /// <param name="corner">The lowest one, a multiple of the facets' side; the mesh is in the map's own frame.</param>
    public Mesh Make(Vector2 corner, float side)
    {
        var facets = (int)(side / Facet);
        if (heights.GetLength(0) != facets + 1)
        {
            heights = new float[facets + 1, facets + 1];
            lies = new Lie[facets * Pieces + 1, facets * Pieces + 1];
        }
        vertices.Clear();
        indices.Clear();
        Survey(corner, facets);
        for (var x = 0; x < facets; x++)
            for (var y = 0; y < facets; y++) AddFacets(corner, x, y);
        return new([.. vertices], [.. indices]);
    }

    /// <summary>The height of the ground as it is drawn.</summary>
    public static float HeightAt(Vector2 place, Func<Vector2, float> peakAt)
    {
        var corner = new Vector2(MathF.Floor(place.X / Facet), MathF.Floor(place.Y / Facet));
        float Peak(int right, int up) => peakAt((corner + new Vector2(right, up)) * Facet);
        return Fold(place / Facet - corner, IsTurned(corner), Peak(0, 0), Peak(1, 0), Peak(1, 1), Peak(0, 1));
    }

    void Survey(Vector2 corner, int facets)
    {
        for (var x = 0; x <= facets; x++)
            for (var y = 0; y <= facets; y++) heights[x, y] = peakAt?.Invoke(corner + new Vector2(x, y) * Facet) ?? 0;
        for (var x = 0; x <= facets * Pieces; x++)
            for (var y = 0; y <= facets * Pieces; y++)
            {
                var (column, row) = (Math.Min(x / Pieces, facets - 1), Math.Min(y / Pieces, facets - 1));
                var within = new Vector2(x / (float)Pieces - column, y / (float)Pieces - row);
                var height = Fold(within, IsTurned(corner / Facet + new Vector2(column, row)), heights[column, row],
                    heights[column + 1, row],
                    heights[column + 1, row + 1], heights[column, row + 1]);
                lies[x, y] = lieAt(corner + new Vector2(x, y) * Piece) with { Height = height };
            }
    }

    /// <summary>The height inside of a square that is folded into two facets, from those of its corners.</summary>
    static float Fold(Vector2 at, bool isTurned, float a, float b, float c, float d)
    {
        if (isTurned)
            return at.X + at.Y <= 1 ? a + (b - a) * at.X + (d - a) * at.Y : c + (d - c) * (1 - at.X)
                + (b - c) * (1 - at.Y);
        return at.X >= at.Y ? a + (b - a) * at.X + (c - b) * at.Y : a + (d - a) * at.Y + (c - d) * at.X;
    }

    /// <summary>Which way a square is folded follows no rule, or the folds would join to lines across whole hills.</summary>
    static bool IsTurned(Vector2 facet) => Noise(new(MathF.Round(facet.X) + 0.5f, MathF.Round(facet.Y) + 0.5f)) < 0.5f;

    void AddFacets(Vector2 corner, int column, int row)
    {
        var left = column * Pieces;
        var low = row * Pieces;
        var step = IsSoft(left, low) ? Pieces : 1;
        var isTurned = IsTurned(corner / Facet + new Vector2(column, row));
        // A facet has one shade, into however many pieces it is cut.
        var shade = Noise(lies[left, low].At);
        var other = Noise(lies[left, low].At + new Vector2(3, 7));
        for (var x = 0; x < Pieces; x += step)
            for (var y = 0; y < Pieces; y += step)
            {
                ref readonly var a = ref lies[left + x, low + y];
                ref readonly var b = ref lies[left + x + step, low + y];
                ref readonly var c = ref lies[left + x + step, low + y + step];
                ref readonly var d = ref lies[left + x, low + y + step];
                var side = isTurned ? Pieces - step - x - y : x - y;
                Cut(a, b, isTurned ? d : c, side >= 0 ? shade : other);
                Cut(isTurned ? b : a, c, d, side > 0 ? shade : other);
            }
    }

    /// <summary>Whether nothing ends here but grass: its borders are so soft that
    /// they may be straight within a facet.</summary>
    bool IsSoft(int left, int low)
    {
        var first = KindOf(lies[left, low]);
        for (var x = 0; x <= Pieces; x++)
            for (var y = 0; y <= Pieces; y++)
                if (KindOf(lies[left + x, low + y]) is var kind && kind != first
                    && Math.Min(kind, first) < FirstSoftKind) return false;
        return true;
    }

    static int KindOf(in Lie lie)
    {
        var kind = 0;
        while (Measure(kind, lie) >= 0) kind++;
        return kind;
    }

    /// <summary>Each kind takes its part of a triangle and leaves the rest to the next ones.</summary>
    void Cut(in Lie a, in Lie b, in Lie c, float shade)
    {
        Span<Lie> rest = stackalloc Lie[MostCorners], inside = stackalloc Lie[MostCorners],
            outside = stackalloc Lie[MostCorners];
        rest[0] = a;
        rest[1] = b;
        rest[2] = c;
        var count = 3;
        for (var kind = 0; count > 2; kind++)
        {
            var (taken, left) = Divide(rest[..count], kind, inside, outside);
            if (taken > 2)
                Add(inside[..taken], kinds[kind].Colour.Shade((shade - 0.5f) * 2 * kinds[kind].Uneven),
                    isWater: kind < 2);
            outside[..left].CopyTo(rest);
            count = left;
        }
    }

    (int Inside, int Outside) Divide(ReadOnlySpan<Lie> piece, int kind, Span<Lie> inside, Span<Lie> outside)
    {
        var taken = 0;
        var left = 0;
        Vector2? border = null;
        for (var i = 0; i < piece.Length; i++)
        {
            ref readonly var here = ref piece[i];
            ref readonly var next = ref piece[(i + 1) % piece.Length];
            var (from, to) = (Measure(kind, here), Measure(kind, next));
            if (from < 0) inside[taken++] = here;
            else outside[left++] = here;
            if (from < 0 == to < 0) continue;
            var between = Lie.Between(here, next, from / (from - to));
            inside[taken++] = outside[left++] = between;
            if (kind == 1 && border is { } start) AddBank(start, between.At);
            border = between.At;
        }
        return (taken, left);
    }

    void Add(ReadOnlySpan<Lie> piece, SKColor colour, bool isWater)
    {
        var middle = Vector2.Zero;
        foreach (ref readonly var lie in piece) middle += lie.At / piece.Length;
        Span<Vector3> corners = stackalloc Vector3[piece.Length];
        for (var i = 0; i < piece.Length; i++)
        {
            // A finger's breadth wider, so that nothing shines through between two pieces.
            var way = piece[i].At - middle;
            var at = piece[i].At + way * (0.02f / (way.Length() + 0.01f));
            corners[i] = new(at.X, isWater ? Bed : piece[i].Height, -at.Y);
        }
        var normal = Vector3.Zero;
        for (var i = 2; i < corners.Length; i++)
            normal += Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
        if (normal.LengthSquared() > 1e-9f) Add(corners, Vector3.Normalize(normal), colour);
    }

    // Seen from both sides, because nobody knows here on which one the water is.
    void AddBank(Vector2 from, Vector2 to)
    {
        if (Vector2.DistanceSquared(from, to) < 1e-6f) return;
        Span<Vector3> corners = [new(from.X, Bed, -from.Y), new(to.X, Bed, -to.Y), new(to.X, 0, -to.Y),
            new(from.X, 0, -from.Y)];
        var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        Add(corners, normal, bank);
        corners.Reverse();
        Add(corners, -normal, bank);
    }

    void Add(ReadOnlySpan<Vector3> corners, Vector3 normal, SKColor colour)
    {
        var first = (uint)vertices.Count;
        var packed = Vertex.Pack(colour);
        foreach (var corner in corners) vertices.Add(new(corner, normal, packed));
        for (var i = 2u; i < corners.Length; i++) indices.AddRange([first, first + i - 1, first + i]);
    }

    /// <summary>From 0 to 1, different for each place.</summary>
    public static float Noise(Vector2 at)
    {
        var hash = unchecked(
            (uint)BitConverter.SingleToInt32Bits(at.X) * 2654435761 ^ (uint)BitConverter.SingleToInt32Bits(
                at.Y) * 2246822519);
        hash = unchecked((hash ^ hash >> 15) * 3266489917);
        return (hash ^ hash >> 16) / (float)uint.MaxValue;
    }
}
