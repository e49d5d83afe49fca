namespace Ostrevalde.Engine;

/// <summary>One step of the type scale, in canvas units.</summary>
/// <param name="Line">The height of a line.</param>
public sealed record TextStyle(string Family, int Weight, float Size, float Line)
{
    /// <summary>A rim around each letter, to be read over the world.</summary>
    public SKColor? Rim { get; init; }
}

public enum Align { Left, Centre, Right }
