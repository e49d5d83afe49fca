namespace Ostrevalde.Engine;

/// <summary>
/// Small movements look alive at this rate, and cost a fifth of smooth ones. It beats for all at the same moment, so that
/// they are drawn together.
/// </summary>
public struct Beat
{
    public const float PerSecond = 12;

    long last;

    /// <summary>Whether it has beaten since the last question.</summary>
    public bool HasCome(Clock clock)
    {
        var now = (long)(clock.Now * PerSecond);
        if (now == last) return false;
        last = now;
        return true;
    }
}
