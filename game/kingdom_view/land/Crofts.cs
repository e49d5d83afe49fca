using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Strips of corn and cabbage around the castles.</summary>
static class Crofts
{
    const int ForEachSite = 4;
    const float Radius = 9.5f, FromCastle = 27;

    static readonly Mesh[] kinds = [.. Enumerable.Range(0, 6).Select(kind => Wilds.Croft(kind).ToMesh())];
    static readonly ILookup<(int X, int Y), Growth> byPiece = Lay().ToLookup(croft => Landscape.PieceAt(croft.At));

    public static IEnumerable<Growth> In((int X, int Y) piece) => byPiece[piece];

    public static bool Covers(Vector2 place)
    {
        var piece = Landscape.PieceAt(place);
        for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++)
                foreach (var croft in byPiece[(piece.X + x, piece.Y + y)])
                    if (Vector2.DistanceSquared(croft.At, place) < Radius * Radius) return true;
        return false;
    }

    static List<Growth> Lay()
    {
        var all = new List<Growth>();
        foreach (var (x, y) in KingdomLand.Sites)
            for (var i = 0; i < ForEachSite; i++)
            {
                var (sin, cos) = MathF.SinCos((x * 7 + y * 3) % 12 + i * 1.57f);
                var place = new Vector2(x, y) * KingdomLand.Tile + new Vector2(sin, cos) * (FromCastle + (x + i) % 4 * 1.5f);
                if (IsFree(place) && all.TrueForAll(other => Vector2.Distance(other.At, place) > 2 * Radius))
                    all.Add(new(kinds[(x + y + i) % kinds.Length], place, 0, (x * 31 + i * 57) % 360, 0.85f));
            }
        return all;
    }

    static bool IsFree(Vector2 place) =>
        KingdomLand.ToWater(place) > Radius + 1 && KingdomLand.ToRoad(place) > Radius && KingdomLand.HeightAt(place) == 0;
}
