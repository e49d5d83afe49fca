namespace Ostrevalde.Game.HeroBattle.Vis;

/// <summary>In the battle heroes are points. Figures need room, or nobody would see who fights whom.</summary>
static class Elbowroom
{
    const int Rounds = 12;

    /// <summary>What one takes beside and behind another.</summary>
    static readonly Vector2 room = new(1.6f, 2.1f);

    /// <summary>Pushes apart who stands too close. The same places are always changed in the same way.</summary>
    public static Vector3[] Give(Vector2[] places)
    {
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < places.Length; i++)
                for (var j = i + 1; j < places.Length; j++) Part(ref places[i], ref places[j]);
        return [.. places.Select(place => new Vector3(place.X, 0, place.Y))];
    }

    static void Part(ref Vector2 one, ref Vector2 other)
    {
        var way = (other - one) / room;
        if (way.LengthSquared() >= 1) return;
        var push = (way == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(way)) * (1 - way.Length()) / 2 * room;
        one -= push;
        other += push;
    }
}
