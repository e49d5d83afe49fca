using System.Runtime.InteropServices;

namespace Ostrevalde.Desktop;

/// <summary>The parts of a picture that must be drawn again, in pixels from the top left. What lies close together becomes one part.</summary>
sealed class Damage
{
    const int Most = 8, Close = 64 * 64;

    readonly List<SKRectI> parts = new(Most);

    public bool IsEmpty => parts.Count == 0;
    public ReadOnlySpan<SKRectI> Parts => CollectionsMarshal.AsSpan(parts);

    public void Clear() => parts.Clear();

    public void Add(SKRectI part)
    {
        if (part.IsEmpty) return;
        var (nearest, least) = (-1, long.MaxValue);
        for (var i = 0; i < parts.Count; i++)
        {
            var waste = Area(SKRectI.Union(parts[i], part)) - Area(parts[i]) - Area(part);
            if (waste < least) (nearest, least) = (i, waste);
        }
        if (nearest < 0 || least > Close && parts.Count < Most)
        {
            parts.Add(part);
            return;
        }
        var both = SKRectI.Union(parts[nearest], part);
        if (both == parts[nearest]) return;
        parts.RemoveAt(nearest);
        Add(both);
    }

    static long Area(SKRectI part) => (long)part.Width * part.Height;
}
