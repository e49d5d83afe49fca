using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>Draws the interface's quads: one call for all that share a texture.</summary>
sealed unsafe class InterfaceView
{
    // What was drawn on the graphics card has its bottom row first.
    static readonly Vector2 fromTop = new(1, 0), fromBottom = new(-1, 1);

    readonly GL gl;
    readonly Shader shader;
    readonly uint array, buffer;
    readonly TextureCopies textures;
    readonly QuadChanges changes = new();
    readonly List<Quad> cut = [];
    Atlas? copied;
    uint atlas;
    SKSizeI atlasSize;

    public InterfaceView(GL gl, SpaceView space)
    {
        this.gl = gl;
        textures = new(gl, space);
        shader = new(gl, Vertex, Fragment, "picture");
        array = gl.GenVertexArray();
        buffer = gl.GenBuffer();
    }

    /// <summary>Brings all pictures up to date and notes where the interface looks different now.</summary>
    public void Update(Stage stage, Damage damage)
    {
        var list = stage.List;
        if (stage.Draw())
        {
            Copy(list.Atlas);
            changes.Find(list, damage);
        }
        textures.Update(list.Batches);
        foreach (var batch in list.Batches)
            if (batch.Texture is not null && textures.IsNew(batch.Texture))
                foreach (ref readonly var quad in list.Quads.Slice(batch.Start, batch.Count))
                    damage.Add(QuadChanges.Bounds(quad));
    }

    /// <summary>Draws some parts of the picture anew: the world, and the interface over it.</summary>
    /// <param name="areas">In pixels from the top left.</param>
    public void Draw(DrawList list, RenderTarget world, RenderTarget target, ReadOnlySpan<SKRectI> areas)
    {
        Begin(target);
        DrawWorld(world, areas);
        if (areas is [var all] && all.Size == new SKSizeI(target.Width, target.Height))
        {
            gl.Fill(BufferTargetARB.ArrayBuffer, buffer, list.Quads);
            foreach (var batch in list.Batches) Draw(batch);
            return;
        }
        foreach (var batch in list.Batches)
        {
            Cut(list.Quads.Slice(batch.Start, batch.Count), areas);
            gl.Fill<Quad>(BufferTargetARB.ArrayBuffer, buffer, CollectionsMarshal.AsSpan(cut));
            if (cut.Count > 0) Draw(batch with { Start = 0, Count = cut.Count });
        }
    }

    /// <summary>Draws one pixel, because the driver compiles its programs only then.</summary>
    public void Prepare(RenderTarget world, RenderTarget target)
    {
        Begin(target);
        DrawWorld(world, [SKRectI.Create(1, 1)]);
        // There is another program for textures whose sides are powers of two, as the atlas has them.
        atlas = gl.AddTexture(1, 1);
        Draw(atlas, fromTop, 0, 1);
    }

    void Begin(RenderTarget target)
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        target.Bind();
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        shader.Use();
        shader.Set("screen", new Vector2(target.Width, target.Height));
        gl.BindVertexArray(array);
    }

    void DrawWorld(RenderTarget world, ReadOnlySpan<SKRectI> areas)
    {
        cut.Clear();
        foreach (var area in areas)
        {
            var place = new Vector4(area.Left, area.Top, area.Right, area.Bottom);
            cut.Add(new(place, place / new Vector4(world.Width, world.Height, world.Width, world.Height), place,
                uint.MaxValue, uint.MaxValue, new(1, 0, 0, 0)));
        }
        gl.Fill<Quad>(BufferTargetARB.ArrayBuffer, buffer, CollectionsMarshal.AsSpan(cut));
        Draw(world.Texture, fromBottom, 0, cut.Count);
    }

    // Each quad is drawn once for each area that it touches, and clipped to that.
    void Cut(ReadOnlySpan<Quad> quads, ReadOnlySpan<SKRectI> areas)
    {
        cut.Clear();
        foreach (ref readonly var quad in quads)
        {
            var bounds = QuadChanges.Bounds(quad);
            foreach (var area in areas)
            {
                if (!bounds.IntersectsWith(area)) continue;
                var clip = new Vector4(Math.Max(quad.Clip.X, area.Left), Math.Max(quad.Clip.Y, area.Top),
                    Math.Min(quad.Clip.Z, area.Right), Math.Min(quad.Clip.W, area.Bottom));
                cut.Add(quad with { Clip = clip });
            }
        }
    }

    void Copy(Atlas painted)
    {
        var changed = painted.TakeChanged();
        if (painted != copied || painted.Size != atlasSize.Width || painted.Painted.Height > atlasSize.Height)
        {
            gl.DeleteTexture(atlas);
            // Most screens fill only a part of it.
            var rows = Math.Min((int)BitOperations.RoundUpToPowerOf2((uint)painted.Painted.Height), painted.Size);
            atlasSize = new(painted.Size, rows);
            atlas = gl.AddTexture(atlasSize.Width, rows);
            copied = painted;
            changed = painted.Painted;
        }
        gl.CopyToTexture(atlas, painted.Pixels, changed);
    }

    void Draw(Batch batch)
    {
        if (batch.Texture is null)
            Draw(atlas, new(atlasSize.Width / (float)atlasSize.Height, 0), batch.Start, batch.Count);
        else Draw(textures[batch.Texture], batch.Texture is BitmapTexture ? fromTop : fromBottom, batch.Start, batch.Count);
    }

    void Draw(uint texture, Vector2 rows, int first, int count)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        shader.Set("rows", rows);
        var start = first * sizeof(Quad);
        for (uint i = 0; i < 3; i++) gl.Attribute<Quad>(i, 4, start + (int)i * 16, isPerInstance: true);
        gl.Attribute<Quad>(3, 4, start + 48, isBytes: true, isPerInstance: true);
        gl.Attribute<Quad>(4, 4, start + 52, isBytes: true, isPerInstance: true);
        gl.Attribute<Quad>(5, 4, start + 56, isPerInstance: true);
        gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)count);
    }

    const string Vertex = """
        #version 330 core
        uniform vec2 screen;
        uniform vec2 rows;                      // how the texture counts them: factor and start
        layout(location = 0) in vec4 area;      // pixels: left, top, right, bottom
        layout(location = 1) in vec4 source;    // the same in the texture, from 0 to 1
        layout(location = 2) in vec4 clip;
        layout(location = 3) in vec4 topColour;
        layout(location = 4) in vec4 bottomColour;
        layout(location = 5) in vec4 options;   // part of a full turn that shows, angle, greyness
        out vec2 at;
        out vec2 uv;
        out vec2 fromCentre;
        out vec4 tint;
        flat out vec4 bounds;
        flat out vec4 kind;

        void main() {
            vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
            // What lies outside is not even looked at: a large quad may show in many small places.
            if (options.y == 0.0) corner = (clamp(mix(area.xy, area.zw, corner), clip.xy, clip.zw) - area.xy) / max(area.zw - area.xy, 0.001);
            fromCentre = (corner - 0.5) * (area.zw - area.xy);
            float s = sin(options.y), c = cos(options.y);
            at = (area.xy + area.zw) * 0.5 + vec2(fromCentre.x * c - fromCentre.y * s, fromCentre.x * s + fromCentre.y * c);
            uv = mix(source.xy, source.zw, corner);
            uv.y = uv.y * rows.x + rows.y;
            tint = mix(topColour, bottomColour, corner.y);
            tint.rgb *= tint.a;
            bounds = clip;
            kind = options;
            gl_Position = vec4(at / screen * vec2(2.0, -2.0) + vec2(-1.0, 1.0), 0.0, 1.0);
        }
        """;

    const string Fragment = """
        #version 330 core
        uniform sampler2D picture;
        in vec2 at;
        in vec2 uv;
        in vec2 fromCentre;
        in vec4 tint;
        flat in vec4 bounds;
        flat in vec4 kind;
        out vec4 pixel;

        void main() {
            if (any(lessThan(at, bounds.xy)) || any(greaterThan(at, bounds.zw))) discard;
            pixel = textureLod(picture, uv, 0.0);
            if (kind.z > 0.0) pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.299, 0.587, 0.114))), kind.z);
            pixel *= tint;
            if (kind.x < 1.0) {
                float turn = fract(atan(fromCentre.x, -fromCentre.y) / 6.2831853); // clockwise from the top
                pixel *= clamp((kind.x - turn) * 6.2831853 * length(fromCentre) + 0.5, 0.0, 1.0);
            }
        }
        """;
}
