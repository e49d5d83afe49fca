using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Wherever a road meets water.</summary>
static class Bridges
{
    static readonly ILookup<(int X, int Y),
        Growth> byPiece = KingdomLand.Bridges.Select(Build).ToLookup(bridge => Landscape.PieceAt(bridge.At));

    public static void Add((int X, int Y) piece, List<Growth> growths) => growths.AddRange(byPiece[piece]);

    static Growth Build((Vector2 From, Vector2 To) banks)
    {
        var way = banks.To - banks.From;
        return new(Wilds.Bridge(MathF.Round(way.Length() + 3)).ToMesh(), (banks.From + banks.To) / 2, 0,
            float.RadiansToDegrees(MathF.Atan2(-way.Y, way.X)), 1);
    }
}
