using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.HeroBattle.Vis;

namespace Ostrevalde.Game.KingdomView;

/// <summary>What a piece of land looks like. Nothing in it ever changes, so any thread may find it out.</summary>
sealed record LandShape(Mesh Ground, Growth[] Growths)
{
    [ThreadStatic] static SoftGround? cutter;
    [ThreadStatic] static List<Growth>? growths;

    public static LandShape Of((int X, int Y) piece)
    {
        var corner = new Vector2(piece.X, piece.Y) * SoftGround.Side;
        (growths ??= []).Clear();
        growths.AddRange(Crofts.In(piece));
        Bridges.Add(piece, growths);
        Flora.Plant(corner, growths);
        return new((cutter ??= new()).Make(corner), [.. growths]);
    }
}
