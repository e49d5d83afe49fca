namespace Ostrevalde.Engine;

/// <summary>Pieces that fly up one after the other, grow, shrink and vanish: smoke, sparks, dust.</summary>
/// <param name="PerSecond">How many begin in a second; each lives for <paramref name="Life"/> seconds.</param>
/// <param name="Speed">Metres a second; <paramref name="Spread"/> is how far they stray to the sides on their way.</param>
/// <param name="Size">Of the largest moment of a piece, times its mesh.</param>
public sealed record ParticleStyle(Mesh Mesh, float PerSecond, float Life, Vector3 Speed, float Spread, float Size,
    SKColor First, SKColor Last);

/// <summary>Lets the pieces of a style rise from its object.</summary>
public sealed class Particles(ParticleStyle style) : Component, IStepped
{
    readonly Solid[] pieces = new Solid[(int)MathF.Ceiling(style.PerSecond * style.Life) + 1];
    double start, end;
    Beat beat;

    public bool IsPlaying { get; private set; } = true;

    protected internal override void OnAdded()
    {
        for (var i = 0; i < pieces.Length; i++)
        {
            pieces[i] = Object.Place("Piece").Add(new Solid(style.Mesh) { Moves = true, CastsShadow = false });
            pieces[i].IsActive = false;
        }
    }

    protected override void OnEnabled()
    {
        start = World.Game.Now;
        end = IsPlaying ? double.PositiveInfinity : 0;
    }

    public void Play()
    {
        if (IsPlaying) return;
        IsPlaying = true;
        if (IsRunning) OnEnabled();
    }

    /// <summary>No more pieces begin; those on their way go on.</summary>
    public void Stop()
    {
        if (IsPlaying && IsRunning) end = World.Game.Now;
        IsPlaying = false;
    }

    /// <summary>Nothing is left at once.</summary>
    public void Clear()
    {
        IsPlaying = false;
        end = double.NegativeInfinity;
        foreach (var piece in pieces) piece.IsActive = false;
    }

    public void Step()
    {
        if (!beat.HasCome(World.Game)) return;
        for (var i = 0; i < pieces.Length; i++)
            Pose(i, World.Game.Now - start - i / style.PerSecond, pieces.Length / style.PerSecond);
    }

    // Each piece begins anew after a round; its place follows from the time alone.
    void Pose(int index, double age, float round)
    {
        var piece = pieces[index];
        var turns = Math.Floor(age / round);
        age -= turns * round;
        piece.IsActive = turns >= 0 && age < style.Life && World.Game.Now - age <= end;
        if (!piece.IsActive) return;
        var share = (float)age / style.Life;
        var angle = (float)(turns * 2.4 + index * 1.7);
        // It vanishes before it is so small that it would look like a bead.
        var size = MathF.Sin(0.87f * MathF.PI * MathF.Sqrt(share));
        var (sin, cos) = MathF.SinCos(angle);
        piece.Transform.LocalPosition = style.Speed * (float)age + new Vector3(sin, 0, cos) * (style.Spread * share);
        piece.Transform.LocalScale = new(style.Size * size);
        piece.Tint = Mix(style.First, style.Last, share);
    }

    static SKColor Mix(SKColor from, SKColor to, float share) =>
        new((byte)float.Lerp(from.Red, to.Red, share), (byte)float.Lerp(from.Green, to.Green, share),
            (byte)float.Lerp(from.Blue, to.Blue, share));
}
