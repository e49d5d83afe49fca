namespace Ostrevalde.Engine;

/// <summary>Seconds since the world began. It stands still between frames.</summary>
public sealed class Clock
{
    public double Now { get; private set; }
    public float Elapsed { get; private set; }

    internal void Advance(double seconds)
    {
        Now += seconds;
        Elapsed = (float)seconds;
    }
}
