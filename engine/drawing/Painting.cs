namespace Ostrevalde.Engine;

/// <summary>A picture that is painted once in each size in which it is needed.</summary>
/// <param name="Paint">Fills the box, whose corner is (0, 0).</param>
/// <param name="IsTinted">One-coloured signs are painted white and take their colour when they are drawn.</param>
public sealed record Sprite(string Name, Action<SKCanvas, SKRect> Paint, bool IsTinted = false)
{
    /// <summary>Width to height.</summary>
    public float Aspect { get; init; } = 1;

    public override string ToString() => Name;
}

/// <summary>A panel, button or bar: its four borders keep their size, what lies between them stretches.</summary>
public sealed record Piece(string Name, int Width, int Height, int Left, int Top, int Right, int Bottom,
    Action<SKCanvas, SKRect> Paint)
{
    /// <summary>The middle is clear. Without it, a change is one of the borders alone.</summary>
    public bool IsHollow { get; init; }

    public override string ToString() => Name;
}
