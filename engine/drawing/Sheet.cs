using System.Runtime.InteropServices;

namespace Ostrevalde.Engine;

/// <summary>
/// The quads of all canvases with the same order, and those of the last picture, from which unchanged parts are copied.
/// </summary>
sealed class Sheet
{
    readonly List<(int Start, Texture? Texture)> runs = [];
    List<Quad> quads = [], before = [];

    public int Count => quads.Count;

    public void Begin()
    {
        (quads, before) = (before, quads);
        quads.Clear();
        runs.Clear();
    }

    public void Add(in Quad quad, Texture? texture)
    {
        if (runs.Count == 0 || runs[^1].Texture != texture) runs.Add((quads.Count, texture));
        quads.Add(quad);
    }

    /// <summary>Takes over a part of the last picture that used the atlas alone.</summary>
    public void Copy(int start, int count)
    {
        if (count == 0) return;
        if (runs.Count == 0 || runs[^1].Texture is not null) runs.Add((quads.Count, null));
        quads.AddRange(CollectionsMarshal.AsSpan(before).Slice(start, count));
    }

    public void AddTo(List<Quad> all, List<Batch> batches)
    {
        for (var i = 0; i < runs.Count; i++)
        {
            var (start, texture) = runs[i];
            var count = (i + 1 < runs.Count ? runs[i + 1].Start : quads.Count) - start;
            if (batches.Count > 0 && batches[^1].Texture == texture)
                batches[^1] = batches[^1] with { Count = batches[^1].Count + count };
            else batches.Add(new(texture, all.Count + start, count));
        }
        all.AddRange(CollectionsMarshal.AsSpan(quads));
    }
}
