using System.Runtime.InteropServices;

namespace Ostrevalde.Desktop;

/// <summary>
/// The parts of a picture that must be drawn again, in pixels from the top left. They never overlap; what lies close
/// together becomes one.
/// </summary>
sealed class Damage
{
    const int Close = 32 * 32;

    readonly List<SKRectI> parts = [];

    public bool IsEmpty => parts.Count == 0;
    public ReadOnlySpan<SKRectI> Parts => CollectionsMarshal.AsSpan(parts);

    public void Clear() => parts.Clear();

    public void Add(SKRectI part)
    {
        if (part.IsEmpty) return;
        for (var i = 0; i < parts.Count; i++)
        {
            var both = SKRectI.Union(parts[i], part);
            if (!parts[i].IntersectsWith(part) && Area(both) - Area(parts[i]) - Area(part) > Close) continue;
            if (both == parts[i]) return;
            // Larger now, it may touch others.
            parts.RemoveAt(i);
            part = both;
            i = -1;
        }
        parts.Add(part);
    }

    static long Area(SKRectI part) => (long)part.Width * part.Height;
}
