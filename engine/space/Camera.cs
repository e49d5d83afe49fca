namespace Ostrevalde.Engine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Where the ray meets the level plane at a height; none when it runs along it or away from it.</summary>
    public Vector3? AtHeight(float height)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        return distance >= 0 && float.IsFinite(distance) ? Origin + Direction * distance : null;
    }

    /// <summary>Whether it meets a box that was placed somewhere.</summary>
    public bool Hits(in Box box, in Matrix4x4 placement)
    {
        if (!Matrix4x4.Invert(placement, out var back)) return false;
        var (origin, direction) = (Vector3.Transform(Origin, back), Vector3.TransformNormal(Direction, back));
        var (low, high) = ((box.Low - origin) / direction, (box.High - origin) / direction);
        var (enters, leaves) = (Vector3.Min(low, high), Vector3.Max(low, high));
        return Math.Max(enters.X, Math.Max(enters.Y, enters.Z)) <= Math.Min(leaves.X, Math.Min(leaves.Y, leaves.Z));
    }
}

/// <summary>Looks at the space along its object's z axis, without perspective.</summary>
/// <remarks>A viewport point is a part of the picture: (0, 0) is its lower
/// left corner, (1, 1) the upper right one.</remarks>
public sealed class Camera : Component
{
    Space? space;

    /// <summary>Half the height of what is seen, in metres.</summary>
    public float Size { get; set; } = 60;

    /// <summary>The largest size to which it will zoom; 0: it doesn't.</summary>
    public float Farthest { get; set; }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Transform.Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Transform.Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Transform.Rotation);

    /// <summary>Width to height.</summary>
    public float Aspect => Canvas.Width / Canvas.Height;

    SKSize Canvas => new(World.Stage.Width, Stage.Height);

    public Vector2 ToViewport(Vector3 point)
    {
        var way = point - Transform.Position;
        return new(0.5f + Vector3.Dot(way, Right) / (2 * Size * Aspect), 0.5f + Vector3.Dot(way, Up) / (2 * Size));
    }

    public Vector2 ToViewport(SKPoint canvas) => new(canvas.X / Canvas.Width, 1 - canvas.Y / Canvas.Height);

    /// <summary>Where the interface has to stand to lie over a point of the space.</summary>
    public SKPoint ToCanvas(Vector3 point)
    {
        var viewport = ToViewport(point);
        return new(viewport.X * Canvas.Width, (1 - viewport.Y) * Canvas.Height);
    }

    public Ray ThroughViewport(Vector2 point) =>
        new(Transform.Position + Right * ((point.X - 0.5f) * 2 * Size * Aspect)
            + Up * ((point.Y - 0.5f) * 2 * Size), Forward);

    public Ray Through(SKPoint canvas) => ThroughViewport(ToViewport(canvas));

    protected override void OnEnabled()
    {
        space = Space.Of(Object);
        space.Camera = this;
    }

    protected override void OnDisabled()
    {
        if (space?.Camera == this) space.Camera = null;
    }
}
