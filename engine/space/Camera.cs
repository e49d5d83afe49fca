namespace Ostrevalde.Engine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Where the ray meets the level plane at a height; none when it runs along it or away from it.</summary>
    public Vector3? AtHeight(float height)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        return distance >= 0 && float.IsFinite(distance) ? Origin + Direction * distance : null;
    }

    /// <summary>How far it goes until it meets something; endless when it passes by.</summary>
    public float DistanceTo(Solid solid)
    {
        var nearest = float.PositiveInfinity;
        if (solid is not { IsRunning: true, Mesh: { } mesh } || !Matrix4x4.Invert(solid.Placement, out var back)) return nearest;
        var (origin, direction) = (Vector3.Transform(Origin, back), Vector3.TransformNormal(Direction, back));
        Vector3 Corner(int index) => mesh.Vertices[mesh.Indices[index]].Position;
        for (var first = 0; first < mesh.Indices.Length; first += 3)
        {
            var (corner, way) = (Corner(first), origin - Corner(first));
            var (one, other) = (Corner(first + 1) - corner, Corner(first + 2) - corner);
            var (across, along) = (Vector3.Cross(direction, other), Vector3.Cross(way, one));
            var scale = 1 / Vector3.Dot(one, across);
            var (right, up) = (scale * Vector3.Dot(way, across), scale * Vector3.Dot(direction, along));
            var distance = scale * Vector3.Dot(other, along);
            if (right >= 0 && up >= 0 && right + up <= 1) nearest = Math.Min(nearest, distance);
        }
        return nearest;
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
