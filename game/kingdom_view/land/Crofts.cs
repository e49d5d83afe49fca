using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Strips of corn and cabbage around the castles.</summary>
static class Crofts
{
    const int ForEachSite = 4, Kinds = 6;
    const float Radius = 9.5f, FromCastle = 27;

    static readonly Dictionary<(int X, int Y), List<Growth>> byPiece = Lay();

    public static IReadOnlyList<Growth> In((int X, int Y) piece) => byPiece.GetValueOrDefault(piece) ?? [];

    public static bool Covers(Vector2 place)
    {
        var piece = Landscape.PieceAt(place);
        for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++)
                foreach (var croft in In((piece.X + x, piece.Y + y)))
                    if (Vector2.DistanceSquared(croft.At, place) < Radius * Radius) return true;
        return false;
    }

    static Dictionary<(int X, int Y), List<Growth>> Lay()
    {
        var (all, crofts) = (new List<Growth>(), new Dictionary<(int X, int Y), List<Growth>>());
        foreach (var (x, y) in KingdomLand.Sites)
            for (var i = 0; i < ForEachSite; i++)
            {
                var (sin, cos) = MathF.SinCos((x * 7 + y * 3) % 12 + i * 1.57f);
                var place = new Vector2(x, y) * KingdomLand.Tile + new Vector2(sin, cos) * (FromCastle + (x + i) % 4 * 1.5f);
                if (!IsFree(place) || all.Exists(other => Vector2.Distance(other.At, place) < 2 * Radius)) continue;
                var kind = (x + y + i) % Kinds;
                all.Add(new(MapModels.Of($"croft {kind}", () => Wilds.Croft(kind)), place, 0, (x * 31 + i * 57) % 360, 0.85f));
            }
        foreach (var croft in all) (crofts[Landscape.PieceAt(croft.At)] = crofts.GetValueOrDefault(Landscape.PieceAt(croft.At)) ?? []).Add(croft);
        return crofts;
    }

    static bool IsFree(Vector2 place) => KingdomLand.ToWater(place) > Radius + 1 && KingdomLand.ToRoad(place) > Radius && KingdomLand.HeightAt(place) == 0;
}
