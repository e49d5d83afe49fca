using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>Draws solids with sunlight, soft shadows and darker corners, one part of the sheet at a time.</summary>
sealed class SolidPainter
{
    /// <summary>The side of the largest part, in pixels, and of the picture that it takes.</summary>
    public const int Largest = 512, Side = Largest + 2 * Margin;
    const int Margin = 32, ShadowSize = SolidShader.ShadowSize;

    // In metres: how soft a shadow's edge is, and how far corners are dark. Close by, edges stay as crisp as from afar.
    const float Softness = 0.5f, Reach = 2.6f, SofteningPixels = 3.5f;

    readonly GL gl;
    readonly MeshCopies meshes;
    readonly Shader shadow, sheet;
    readonly SolidShader solid;
    readonly RenderTarget samples, picture;
    readonly uint shadowFrame, nothing;
    readonly List<Instance> instances = [];
    readonly List<(MeshCopy Mesh, int First, int Count, bool CastsShadow, float Top)> batches = [];

    public SolidPainter(GL gl, MeshCopies meshes, SolidShader solid, RenderTarget samples)
    {
        this.gl = gl;
        this.meshes = meshes;
        this.solid = solid;
        this.samples = samples;
        shadow = new(gl, SolidShaders.Vertex, SolidShaders.ShadowFragment);
        sheet = new(gl, Shader.Everywhere, SolidShaders.SheetFragment, "picture", "depths");
        picture = new(gl, samples.Width, samples.Height, hasDepth: true);
        shadowFrame = gl.GenFramebuffer();
        nothing = gl.GenVertexArray();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shadowFrame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment,
            TextureTarget.Texture2D, solid.Shadows, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    /// <param name="part">Of the sheet.</param>
    /// <param name="place">Its lower left corner in the target.</param>
    /// <param name="isCutOut">On a clear ground, together with all that moves.</param>
    public void Draw(Space space, in Look look, SKRectI part, RenderTarget target, SKPointI place, bool isCutOut = false)
    {
        var wide = SKRectI.Inflate(part, Margin, Margin);
        var top = Collect(space, look, wide, isCutOut);
        DrawCollected(space.Light, look, part, top, target, place, isCutOut);
    }

    public void DrawTriangle(RenderTarget target)
    {
        var corners = new[] { Vector3.Zero, Vector3.UnitX,
            Vector3.UnitY }.Select(corner => new Vertex(corner, Vector3.UnitZ, uint.MaxValue));
        instances.Add(new(Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ, Vector4.One));
        batches.Add((meshes[new([.. corners], [0, 1, 2])], 0, 1, true, 1));
        gl.Fill<Instance>(BufferTargetARB.ArrayBuffer, meshes.InstanceBuffer, CollectionsMarshal.AsSpan(instances));
        DrawCollected(Light.Day, new(Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, 10), SKRectI.Create(10, 10), 1, target,
            default, isCutOut: false);
    }

    void DrawCollected(Light light, in Look look, SKRectI part, float top, RenderTarget target, SKPointI place,
        bool isCutOut)
    {
        var wide = SKRectI.Inflate(part, Margin, Margin);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        var toShadow = DrawShadows(light, look, wide, top, out var step);
        DrawSolids(light, look, wide, toShadow, step, isCutOut);
        DrawSheet(look, part, target, place, isCutOut);
    }

    /// <summary>Finds what is seen in a part or throws its shadow there. Returns the height of the highest thing.</summary>
    float Collect(Space space, in Look look, SKRectI part, bool isCutOut)
    {
        var top = 0f;
        instances.Clear();
        batches.Clear();
        foreach (var group in space.Groups)
        {
            if (group.Moves && !isCutOut) continue;
            var first = instances.Count;
            var highest = float.MinValue;
            var boxes = group.Boxes;
            for (var i = 0; i < boxes.Length; i++)
            {
                var area = group.CastsShadow ? look.ToSheet(boxes[i], space.Light) : look.ToSheet(boxes[i]);
                if (area.X >= part.Right || area.Z <= part.Left || area.Y >= part.Bottom || area.W <= part.Top) continue;
                instances.Add(group.Instances[i]);
                highest = Math.Max(highest, boxes[i].High.Y);
            }
            if (instances.Count > first)
                batches.Add((meshes[group.Mesh], first, instances.Count - first, group.CastsShadow, highest));
            top = Math.Max(top, highest);
        }
        // What lies below is not lit where something higher hides it.
        batches.Sort((one, other) => other.Top.CompareTo(one.Top));
        gl.Fill<Instance>(BufferTargetARB.ArrayBuffer, meshes.InstanceBuffer, CollectionsMarshal.AsSpan(instances));
        return top;
    }

    /// <summary>
    /// The map covers all that can be seen in the part. Its steps are the same for all parts, or shadows would break
    /// where two of them meet.
    /// </summary>
    Matrix4x4 DrawShadows(Light light, in Look look, SKRectI part, float top, out float step)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, -light.ToSun));
        var sight = new Look(right, Vector3.Cross(-light.ToSun, right), -light.ToSun, look.Scale * 0.5f);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var height in (ReadOnlySpan<float>)[-2, top])
            for (var corner = 0; corner < 4; corner++)
            {
                var at = sight.ToSheet(look.FromSheet(new(corner % 2 == 0 ? part.Left : part.Right, corner / 2 == 0
                    ? part.Top : part.Bottom), height));
                low = Vector2.Min(low, at);
                high = Vector2.Max(high, at);
            }
        low = new(MathF.Floor(low.X) - 8, MathF.Floor(low.Y) - 8);
        var toShadow = sight.ToClip(low, new(ShadowSize));
        step = 1 / sight.Scale;

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shadowFrame);
        gl.Viewport(0, 0, ShadowSize, ShadowSize);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, (uint)(high.X - low.X + 8), (uint)(high.Y - low.Y + 8));
        gl.Clear(ClearBufferMask.DepthBufferBit);
        shadow.Use();
        shadow.Set("toClip", toShadow);
        foreach (var (mesh, first, count, casts, _) in batches)
            if (casts) meshes.Draw(mesh, first, count, 0, mesh.Count);
        gl.Disable(EnableCap.ScissorTest);
        return toShadow;
    }

    void DrawSolids(Light light, in Look look, SKRectI part, in Matrix4x4 toShadow, float step, bool isCutOut)
    {
        samples.Bind();
        gl.Viewport(0, 0, (uint)part.Width, (uint)part.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, (uint)part.Width, (uint)part.Height);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Disable(EnableCap.ScissorTest);
        var softness = Math.Min(Softness, SofteningPixels / look.Scale);
        solid.Use(light, look.ToClip(new(part.Left, part.Top), new(part.Width, part.Height)), toShadow,
            new(softness / step / ShadowSize, softness, step), isCutOut: isCutOut);
        foreach (var (mesh, first, count, _, _) in batches)
            meshes.Draw(mesh, first, count, 0, isCutOut ? mesh.Count : mesh.StillCount);
        samples.CopyTo(picture, SKRectI.Create(part.Width, part.Height), default, withDepth: true);
    }

    void DrawSheet(in Look look, SKRectI part, RenderTarget target, SKPointI place, bool isCutOut)
    {
        target.Bind();
        gl.Viewport(place.X, place.Y, (uint)part.Width, (uint)part.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(place.X, place.Y, (uint)part.Width, (uint)part.Height);
        gl.DepthFunc(DepthFunction.Always);
        gl.Disable(EnableCap.CullFace);
        gl.BindTexture(TextureTarget.Texture2D, picture.Texture);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, picture.Depth);
        gl.ActiveTexture(TextureUnit.Texture0);
        sheet.Use();
        sheet.Set("shift", new Vector2(Margin - place.X, Margin - place.Y));
        sheet.Set("isCutOut", isCutOut ? 1 : 0);
        sheet.Set("reach", new Vector2(Math.Min(Reach * look.Scale, Margin), Look.Depth * look.Scale));
        gl.BindVertexArray(nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.ScissorTest);
    }
}
