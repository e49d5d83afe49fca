using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>The graphics card's copies of all textures that the interface shows now.</summary>
sealed class TextureCopies(GL gl, SpaceView space)
{
    readonly Dictionary<Texture, Copy> copies = [];

    public uint this[Texture texture] => copies[texture].Id;

    /// <summary>Whether the last update changed it.</summary>
    public bool IsNew(Texture texture) => copies[texture].IsNew;

    /// <summary>Copies or draws what is new, and forgets what is no longer shown.</summary>
    public void Update(ReadOnlySpan<Batch> batches)
    {
        foreach (var copy in copies.Values) copy.IsUsed = false;
        foreach (var batch in batches)
            if (batch.Texture is { } texture) Update(texture);
        foreach (var (texture, copy) in copies)
            if (!copy.IsUsed) Forget(texture, copy);
    }

    void Update(Texture texture)
    {
        if (copies.TryGetValue(texture, out var copy) && copy.Size != (texture.Width, texture.Height)) Forget(texture, copy);
        if (!copies.TryGetValue(texture, out copy)) copies[texture] = copy = Make(texture);
        // It may show in several places. A second look would find nothing new.
        if (copy.IsUsed) return;
        copy.IsUsed = true;
        copy.IsNew = copy.Version != texture.Version;
        if (!copy.IsNew) return;
        copy.Version = texture.Version;
        if (copy.Target is not null) space.Draw(texture, copy.Target);
        else if (texture is BitmapTexture bitmap)
            gl.CopyToTexture(copy.Id, bitmap.Pixels, SKRectI.Create(texture.Width, texture.Height));
    }

    Copy Make(Texture texture)
    {
        var target = texture is BitmapTexture ? null : new RenderTarget(gl, texture.Width, texture.Height, isStretched: true);
        return new(target?.Texture ?? gl.AddTexture(texture.Width, texture.Height), target, (texture.Width, texture.Height));
    }

    void Forget(Texture texture, Copy copy)
    {
        copies.Remove(texture);
        if (copy.Target is null) gl.DeleteTexture(copy.Id);
        else copy.Target.Dispose();
    }

    sealed record Copy(uint Id, RenderTarget? Target, (int, int) Size)
    {
        public int Version { get; set; } = -1;
        public bool IsUsed { get; set; }
        public bool IsNew { get; set; }
    }
}
