using System.Runtime.InteropServices;

namespace Ostrevalde.Desktop;

/// <summary>Remembers the quads that were drawn last, and finds where the new ones look different.</summary>
sealed class QuadChanges
{
    readonly List<Quad> quads = [];
    readonly List<Texture?> textures = [];
    readonly List<SKRectI> different = [];
    Atlas? atlas;
    int generation;

    public void Find(DrawList list, Damage damage)
    {
        if (IsSameGround(list)) Compare(CollectionsMarshal.AsSpan(quads), list.Quads, damage);
        else damage.Add(SKRectI.Create(list.PixelWidth, list.PixelHeight));
        Remember(list);
    }

    /// <summary>The whole pixels that a quad can touch.</summary>
    public static SKRectI Bounds(in Quad quad)
    {
        var area = quad.Area;
        var clip = quad.Clip;
        if (quad.Options.Y != 0)
        {
            // However it is turned, it stays within a circle.
            var (middle, reach) =
                (new Vector2(area.X + area.Z, area.Y + area.W) / 2,
                    new Vector2(area.Z - area.X, area.W - area.Y).Length() / 2);
            area = new(middle.X - reach, middle.Y - reach, middle.X + reach, middle.Y + reach);
        }
        var (low, high) = (Vector4.Max(area, clip), Vector4.Min(area, clip));
        if (low.X >= high.Z || low.Y >= high.W) return SKRectI.Empty;
        return new((int)MathF.Floor(low.X), (int)MathF.Floor(low.Y), (int)MathF.Ceiling(high.Z), (int)MathF.Ceiling(high.W));
    }

    void Compare(ReadOnlySpan<Quad> before, ReadOnlySpan<Quad> now, Damage damage)
    {
        var start = Bytes(before).CommonPrefixLength(Bytes(now)) / Marshal.SizeOf<Quad>();
        var end = 0;
        while (start + end < Math.Min(before.Length, now.Length) && IsSame(before[^(end + 1)], now[^(end + 1)])) end++;
        // With as many as before, most of those between are still the same.
        var isAligned = before.Length == now.Length;
        different.Clear();
        for (var i = start; i < before.Length - end; i++)
            if (!isAligned || !IsSame(before[i], now[i])) different.Add(Bounds(before[i]));
        for (var i = start; i < now.Length - end; i++)
            if (!isAligned || !IsSame(before[i], now[i])) different.Add(Bounds(now[i]));
        damage.Add(different);
    }

    // After the atlas forgot everything, the same place in it holds another picture.
    bool IsSameGround(DrawList list)
    {
        if (atlas != list.Atlas || generation != list.Atlas.Generation || textures.Count != list.Batches.Length)
            return false;
        for (var i = 0; i < textures.Count; i++)
            if (textures[i] != list.Batches[i].Texture) return false;
        return true;
    }

    void Remember(DrawList list)
    {
        atlas = list.Atlas;
        generation = list.Atlas.Generation;
        quads.Clear();
        quads.AddRange(list.Quads);
        textures.Clear();
        foreach (var batch in list.Batches) textures.Add(batch.Texture);
    }

    static bool IsSame(in Quad one, in Quad other) => Bytes(new(in one)).SequenceEqual(Bytes(new(in other)));
    static ReadOnlySpan<byte> Bytes(ReadOnlySpan<Quad> quads) => MemoryMarshal.AsBytes(quads);
}
