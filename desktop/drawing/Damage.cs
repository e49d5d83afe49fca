using System.Runtime.InteropServices;

namespace Ostrevalde.Desktop;

/// <summary>
/// The parts of a picture that must be drawn again, in pixels from the top left. They never overlap; what lies close
/// together becomes one.
/// </summary>
sealed class Damage
{
    const int Close = 32 * 32, Many = 100;

    readonly List<SKRectI> parts = [];

    public bool IsEmpty => parts.Count == 0;
    public ReadOnlySpan<SKRectI> Parts => CollectionsMarshal.AsSpan(parts);

    /// <summary>In pixels.</summary>
    public long Size
    {
        get
        {
            var size = 0L;
            foreach (var part in parts) size += Area(part);
            return size;
        }
    }

    public void Clear() => parts.Clear();

    public void Add(SKRectI part)
    {
        if (part.IsEmpty) return;
        for (var i = 0; i < parts.Count; i++)
        {
            var both = SKRectI.Union(parts[i], part);
            var overlaps = parts[i].IntersectsWith(part);
            if (!overlaps && Area(both) - Area(parts[i]) - Area(part) > Close) continue;
            if (overlaps && Area(both) > 2 * (Area(parts[i]) + Area(part)))
            {
                AddRest(part);
                return;
            }
            if (both == parts[i]) return;
            // Larger now, it may touch others.
            parts.RemoveAt(i);
            part = both;
            i = -1;
        }
        parts.Add(part);
    }

    /// <summary>What changes everywhere at once, such as a list that scrolls, is one part from the start.</summary>
    public void Add(List<SKRectI> changes)
    {
        var whole = SKRectI.Empty;
        var covered = 0L;
        foreach (var part in changes)
        {
            if (part.IsEmpty) continue;
            whole = whole.IsEmpty ? part : SKRectI.Union(whole, part);
            covered += Area(part);
        }
        if (changes.Count > Many && covered > Area(whole) / 2) Add(whole);
        else foreach (var part in changes) Add(part);
    }

    /// <summary>Adds what no other part covers. Nothing grows, so a long edge never becomes a whole screen.</summary>
    void AddRest(SKRectI part)
    {
        if (part.Width == 0 || part.Height == 0) return;
        var i = parts.FindIndex(other => other.IntersectsWith(part));
        if (i < 0)
        {
            parts.Add(part);
            return;
        }
        var other = SKRectI.Intersect(parts[i], part);
        AddRest(part with { Bottom = other.Top });
        AddRest(part with { Top = other.Bottom });
        AddRest(other with { Left = part.Left, Right = other.Left });
        AddRest(other with { Left = other.Right, Right = part.Right });
    }

    static long Area(SKRectI part) => (long)part.Width * part.Height;
}
