namespace Ostrevalde.Engine;

/// <summary>
/// An object's place in the three-dimensional world, relative to its parent. One unit is a metre; x points right, y up,
/// z away from the viewer.
/// </summary>
public sealed class Transform(SceneObject owner)
{
    Vector3 position, scale = Vector3.One;
    Quaternion rotation = Quaternion.Identity;
    Matrix4x4? toWorld;

    public Transform? Parent => owner.Parent?.Transform;
    public SceneObject Object => owner;

    public Vector3 LocalPosition { get => position; set => Set(ref position, value); }
    public Quaternion LocalRotation { get => rotation; set => Set(ref rotation, value); }
    public Vector3 LocalScale { get => scale; set => Set(ref scale, value); }

    public Matrix4x4 ToWorld =>
        toWorld ??= Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(
            rotation) * Matrix4x4.CreateTranslation(position)
        * (Parent?.ToWorld ?? Matrix4x4.Identity);

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null || !Matrix4x4.Invert(Parent.ToWorld, out var inverse)
            ? value : Vector3.Transform(value, inverse);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? rotation : Parent.Rotation * rotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>Turns the front of an object along a way. Unturned it looks towards the viewer.</summary>
    public static Quaternion Facing(Vector3 way) =>
        Quaternion.CreateFromYawPitchRoll(MathF.Atan2(-way.X, -way.Z),
            MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()), 0);

    /// <summary>Grows with each move of this object or one above it, so that whoever draws sees what is new.</summary>
    public int Version { get; private set; }

    internal void MarkMoved()
    {
        if (toWorld is null && Version > 0) return;
        toWorld = null;
        Version++;
        foreach (var component in owner.Components) component.OnMoved();
        foreach (var child in owner.Children) child.Transform.MarkMoved();
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkMoved();
    }
}
