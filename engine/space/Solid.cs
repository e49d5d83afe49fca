namespace Ostrevalde.Engine;

/// <summary>A mesh where its object stands. The front of an unturned object looks towards the viewer.</summary>
public sealed class Solid : Component
{
    static readonly Matrix4x4 frontToViewer = Matrix4x4.CreateScale(1, 1, -1);

    public Solid() { }
    public Solid(Mesh mesh) => Mesh = mesh;

    public Mesh? Mesh { get; set => Set(ref field, value); }

    /// <summary>Laid over all colours of the mesh; its alpha says how much of them it hides.</summary>
    public SKColor Tint { get; set => Set(ref field, value); }
    public bool CastsShadow { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// Drawn anew in each frame, on top of the still world. For what moves often; still things cost nothing until they
    /// change.
    /// </summary>
    public bool Moves { get; set => Set(ref field, value); }

    /// <summary>From the mesh to the world.</summary>
    public Matrix4x4 Placement => frontToViewer * Transform.ToWorld;

    internal Space? Space;
    internal SolidGroup? Group;
    internal int Index;
    internal bool IsChanged;

    protected override void OnEnabled()
    {
        Space = Space.Of(Object);
        Space.MarkChanged(this);
    }

    protected override void OnDisabled()
    {
        Space?.Remove(this);
        Space = null;
    }

    protected internal override void OnMoved() => Space?.MarkChanged(this);

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Space?.MarkChanged(this);
    }
}
