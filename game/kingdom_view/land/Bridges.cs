using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

static class Bridges
{
    public static void Add(Vector2 corner, List<Growth> growths)
    {
        foreach (var (from, to) in KingdomLand.Bridges)
        {
            var (middle, way) = ((from + to) / 2, to - from);
            if (Landscape.PieceAt(middle) != Landscape.PieceAt(corner + Vector2.One)) continue;
            var length = MathF.Round(way.Length() + 3);
            growths.Add(new(MapModels.Of($"bridge {length}", () => Wilds.Bridge(length)), middle, 0, float.RadiansToDegrees(MathF.Atan2(-way.Y, way.X)), 1));
        }
    }
}
